using Avalonia.Controls;

namespace Ovra.Events.Partners;

/// <summary>Makes a screen of a panel that otherwise rises from a bubble.</summary>
public partial class PartnerPage : UserControl
{
    public PartnerPage() => InitializeComponent();

    public PartnerPage(string title, Control panel)
        : this()
    {
        Bar.Title = title;
        Host.Content = panel;
    }
}
