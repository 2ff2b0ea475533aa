using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;

namespace Ovra.SignIn;

/// <summary>A date of birth on a form: chosen on its panel, sent as the form's backend wants it, shown in words.</summary>
/// <param name="exportFormat">How the date is sent.</param>
public sealed partial class BirthDate(SplashReader reader, string exportFormat) : ObservableObject
{
    public PageTexts Texts { get; } = reader.Page("CardId");

    /// <summary>As it is sent; "" while none is chosen.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(Words))] public partial string Text { get; set; } = "";

    /// <summary>The panel is open.</summary>
    [ObservableProperty] public partial bool IsOpen { get; set; }

    public DateTime? Date
    {
        get => DateTime.TryParseExact(Text, [exportFormat, exportFormat.Replace("MM", "M").Replace("dd", "d")], CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;
        set => Text = value?.ToString(exportFormat, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>14 May 2006.</summary>
    public string Words => Date is { } date && Texts["card_id_months"].Split('|') is { Length: 12 } months ? $"{date.Day} {months[date.Month - 1]} {date.Year}" : Text;

    [RelayCommand] void Open() => IsOpen = true;
}
