using Avalonia.Markup.Xaml;
using Avalonia.Styling;

namespace Ovra.Design;

/// <summary>All of Ovra's look in one piece.</summary>
public class OvraTheme : Styles
{
    static OvraTheme() => Amounts.WriteAlikeInEveryText();

    public OvraTheme() => AvaloniaXamlLoader.Load(this);
}
