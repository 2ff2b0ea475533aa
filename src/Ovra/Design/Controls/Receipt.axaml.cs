using Avalonia;
using Avalonia.Controls;

namespace Ovra.Design.Controls;

public sealed record ReceiptLine(string Name, string Value);

/// <summary>What is bought, how its price comes about, and behind the perforation what is paid. It lies on paper.</summary>
public sealed partial class Receipt : UserControl
{
    public static readonly StyledProperty<IEnumerable<ReceiptLine>?> LinesProperty = AvaloniaProperty.Register<
        Receipt,
        IEnumerable<ReceiptLine>?
    >(nameof(Lines));
    public static readonly StyledProperty<IEnumerable<ReceiptLine>?> AmountsProperty = AvaloniaProperty.Register<
        Receipt,
        IEnumerable<ReceiptLine>?
    >(nameof(Amounts));
    public static readonly StyledProperty<string?> TitleProperty = TopBar.TitleProperty.AddOwner<Receipt>();
    public static readonly StyledProperty<string?> NoteProperty = AvaloniaProperty.Register<Receipt, string?>(nameof(Note));
    public static readonly StyledProperty<string?> PriceProperty = AvaloniaProperty.Register<Receipt, string?>(nameof(Price));
    public static readonly StyledProperty<string?> UnitProperty = AvaloniaProperty.Register<Receipt, string?>(nameof(Unit));

    public Receipt() => InitializeComponent();

    public IEnumerable<ReceiptLine>? Lines
    {
        get => GetValue(LinesProperty);
        set => SetValue(LinesProperty, value);
    }

    /// <summary>Under a rule: the list price, a coupon.</summary>
    public IEnumerable<ReceiptLine>? Amounts
    {
        get => GetValue(AmountsProperty);
        set => SetValue(AmountsProperty, value);
    }

    /// <summary>Beside the price, with the note under it.</summary>
    public string? Title
    {
        get => GetValue(TitleProperty);
        set => SetValue(TitleProperty, value);
    }
    public string? Note
    {
        get => GetValue(NoteProperty);
        set => SetValue(NoteProperty, value);
    }
    public string? Price
    {
        get => GetValue(PriceProperty);
        set => SetValue(PriceProperty, value);
    }
    public string? Unit
    {
        get => GetValue(UnitProperty);
        set => SetValue(UnitProperty, value);
    }
}
