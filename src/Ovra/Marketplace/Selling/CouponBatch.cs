using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Marketplace.Selling;

/// <summary>The coupons that are put up for sale, typed or read from a file.</summary>
public sealed partial class CouponBatch : ObservableObject
{
    readonly IFiles files;

    public CouponBatch(PageTexts texts, IFiles files)
    {
        Texts = texts;
        this.files = files;
        List<string> counts =
        [
            .. texts["videdevizor_item_digital_count"].Split('|').Where(count => CountOf(count) > 0).DefaultIfEmpty("1"),
        ];
        NumberOfProductsToggleContainer = [.. counts, texts["videdevizor_add_file"]];
        showCodesAndNumberOfSerialsCoupons(CountOf(counts[0]));
    }

    public PageTexts Texts { get; }
    public IReadOnlyList<string> NumberOfProductsToggleContainer { get; }

    [ObservableProperty]
    public partial int Choice { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<CouponPair> Coupons { get; private set; } = [];

    [ObservableProperty]
    public partial string FileError { get; private set; } = "";

    public bool IsComplete => Coupons.All(c => !string.IsNullOrWhiteSpace(c.Code) && !string.IsNullOrWhiteSpace(c.Serial));

    static int CountOf(string? option) => int.TryParse(option, out var count) ? count : 0;

    partial void OnChoiceChanged(int value)
    {
        if (CountOf(NumberOfProductsToggleContainer.ElementAtOrDefault(value)) is > 0 and var count)
            showCodesAndNumberOfSerialsCoupons(count);
    }

    /// <summary>Each tap on the file asks for one, also when it is chosen already.</summary>
    [RelayCommand]
    async Task TglGroup_OnChange(string newActive)
    {
        FileError = "";
        if (CountOf(newActive) == 0)
            await Import();
    }

    async Task Import()
    {
        if (await files.Pick(FileKind.Text, Texts["videdevizor_add_file_title"]) is not { } file)
            return;
        var coupons = await Task.Run(() => Read(file.Content));
        if (coupons.Count == 0)
            FileError = Texts["videdevizor_add_file_empty"];
        else
            showCodesAndNumberOfSerialsCoupons(coupons);
    }

    /// <summary>A heading, then a line for each coupon: its code, a tab, its serial. A serial that is missing is left to be typed.</summary>
    internal static List<(string Code, string Serial)> Read(byte[] file)
    {
        using var reader = new StreamReader(new MemoryStream(file));
        return
        [
            .. reader
                .ReadToEnd()
                .ReplaceLineEndings("\n")
                .Split('\n')
                .Skip(1)
                .Where(line => !string.IsNullOrWhiteSpace(line))
                .Select(line => line.Split('\t'))
                .Select(pieces => (pieces[0], pieces.ElementAtOrDefault(1) ?? "")),
        ];
    }

    void showCodesAndNumberOfSerialsCoupons(int requestedItems) =>
        showCodesAndNumberOfSerialsCoupons(Enumerable.Repeat(("", ""), requestedItems));

    void showCodesAndNumberOfSerialsCoupons(IEnumerable<(string Code, string Serial)> toFill)
    {
        Coupons = [.. toFill.Select((coupon, i) => new CouponPair(Texts, i + 1) { Code = coupon.Code, Serial = coupon.Serial })];
        foreach (var coupon in Coupons)
            coupon.PropertyChanged += (_, _) => OnPropertyChanged(nameof(IsComplete));
    }
}

public sealed partial class CouponPair(PageTexts texts, int number) : ObservableObject
{
    public PageTexts Texts => texts;
    public int Number => number;

    [ObservableProperty]
    public partial string Code { get; set; } = "";

    [ObservableProperty]
    public partial string Serial { get; set; } = "";
}
