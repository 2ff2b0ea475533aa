using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Marketplace.Products;
using Ovra.Values;

namespace Ovra.Marketplace.Selling;

/// <summary>What a seller asks for a product. Every change is announced, so that a form can tell whether it may be published.</summary>
public abstract class Pricing(PageTexts texts) : ObservableObject
{
    public PageTexts Texts => texts;
    public abstract bool IsComplete { get; }

    /// <summary>Takes over what the chosen category allows.</summary>
    public abstract void Follow(SellCategory? category, SellEntry? entry);

    /// <summary>Takes over the prices of a listed product.</summary>
    public abstract void Fill(Product product);

    /// <summary>The price objects, joined by commas.</summary>
    /// <param name="isLong">With the original price and the discount, as some requests want them.</param>
    public abstract string Write(bool isLong);

    protected static string getExchangePaymentObject(string exchangetext, bool isLong) =>
        PaymentObject("Exchange", 0, exchangetext, isLong);

    protected static string getCashPaymentObject(Json price, bool isLong) => PaymentObject("Cash", price, "", isLong);

    protected static string getKcoinsPaymentObject(Json price, bool isLong) => PaymentObject("KCoins", price, "", isLong);

    protected static string getPhoneCreditPaymentObject(Json price, bool isLong) => PaymentObject("Credit", price, "", isLong);

    static string PaymentObject(string unit, Json price, string text, bool isLong)
    {
        Json Money(Json value) => Json.Object(("value", value), ("currencyId", unit));
        return Json.Object(
                ("text", text),
                ("unitOfMeasure", unit),
                ("originalPrice", isLong ? Money(price) : Json.Missing),
                ("finalPrice", Money(price)),
                ("priceValue", isLong ? Json.Object(("discount", "token"), ("discountPrice", Money(0))) : Json.Missing)
            )
            .Write();
    }
}

/// <summary>Goods and coupons: any of the ways to pay that the category allows, each with its price.</summary>
public sealed class PaymentSwitches : Pricing
{
    readonly MarketPlacePaymentMethodMngr exchange,
        cash,
        kcoins,
        credit;

    public PaymentSwitches(PageTexts texts)
        : base(texts)
    {
        exchange = new("Exchange", texts);
        cash = new("Cash", texts);
        kcoins = new("KCoins", texts);
        credit = new("Credit", texts);
        Methods = [cash, exchange, kcoins, credit];
        foreach (var method in Methods)
            method.PropertyChanged += (_, _) => OnPropertyChanged(nameof(IsComplete));
    }

    public IReadOnlyList<MarketPlacePaymentMethodMngr> Methods { get; }

    public override bool IsComplete => Methods.Any(m => m.IsOn) && Methods.All(m => !m.IsOn || m.IsFilled);

    public override void Follow(SellCategory? category, SellEntry? entry)
    {
        foreach (var method in Methods)
            method.setPaymentMethodStatus(category?.Allows(method.Unit) == true);
    }

    public override void Fill(Product product)
    {
        foreach (var method in Methods)
            if (product.PriceIn(method.Unit) is { } price)
                method.Show(price);
    }

    public override string Write(bool isLong)
    {
        List<string> prices = [];
        if (exchange is { IsOn: true, IsFilled: true })
            prices.Add(getExchangePaymentObject(exchange.Input, isLong));
        if (cash is { IsOn: true, Price: { } lek })
            prices.Add(getCashPaymentObject(lek, isLong));
        if (kcoins is { IsOn: true, Price: { } coins })
            prices.Add(getKcoinsPaymentObject(coins, isLong));
        if (credit is { IsOn: true, Price: { } airtime })
            prices.Add(getPhoneCreditPaymentObject(airtime, isLong));
        return string.Join(',', prices);
    }
}

/// <summary>One way to pay: its switch, and the price or the thing wanted in exchange.</summary>
public sealed partial class MarketPlacePaymentMethodMngr(string unit, PageTexts texts) : ObservableObject
{
    ProductPrice? listed;

    public string Unit => unit;
    public bool IsExchange => unit == "Exchange";
    public string Name => texts[$"videdevizor_add_pay_{unit.ToLowerInvariant()}"];

    /// <summary>What stands beside or in the input.</summary>
    public string Prompt => texts[$"videdevizor_add_pay_{unit.ToLowerInvariant()}_input"];

    [ObservableProperty]
    public partial bool paymentMethodStatusFromBackend { get; private set; }

    [ObservableProperty]
    public partial bool IsOn { get; set; }

    [ObservableProperty]
    public partial string Input { get; set; } = "";

    /// <summary>The price as it is sent. One that the seller leaves alone goes back as it came.</summary>
    public Json? Price =>
        IsExchange ? null
        : Input == listed?.Value && listed.Amount is { } amount ? (Json)amount
        : Figures.Read(Input) is { } typed ? (Json)typed
        : null;
    public bool IsFilled => IsExchange ? !string.IsNullOrWhiteSpace(Input) : Price != null;

    /// <summary>False for a listed price with a fraction, which would be lost among the thousands.</summary>
    public bool IsWhole => !IsExchange && (listed == null || listed.Amount is { } amount && amount == decimal.Truncate(amount));

    public void setPaymentMethodStatus(bool isAllowed)
    {
        paymentMethodStatusFromBackend = isAllowed;
        IsOn = IsOn && isAllowed;
    }

    /// <summary>Takes over the price that a product has, as its card shows it.</summary>
    public void Show(ProductPrice price)
    {
        listed = price;
        setToggleEnabled();
        Input = price.IsExchange ? price.Currency : price.Value;
    }

    /// <summary>A price that the product has shows even where its category no longer allows it: nothing is sent unseen.</summary>
    public void setToggleEnabled() => paymentMethodStatusFromBackend = IsOn = true;
}

/// <summary>Data: KCoins within the limits of the chosen amount.</summary>
/// <param name="hasSwitch">A new offer asks for a yes to KCoins; a listed one has no other way.</param>
public sealed partial class CoinPrice(PageTexts texts, bool hasSwitch) : Pricing(texts)
{
    int fee;
    ProductPrice? listed;

    public bool HasSwitch => hasSwitch;

    [ObservableProperty]
    public partial bool kcoinsToggle { get; set; } = true;

    /// <summary>False for an amount that is not on offer any more: what it may cost and what the fee is, nobody knows, and its price stays.</summary>
    [ObservableProperty]
    public partial bool HasLimits { get; private set; }

    [ObservableProperty]
    public partial double Minimum { get; private set; }

    [ObservableProperty]
    public partial double Maximum { get; private set; } = 1;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(Price), nameof(Earnings))]
    public partial double kcoinsSlider { get; set; }

    public long Price => (long)kcoinsSlider;

    int? Listed => Figures.ReadWhole(listed?.Received);

    public string Earnings => Tell("videdevizor_add_earnings");
    public override bool IsComplete => kcoinsToggle;

    /// <summary>A text with the price, the fee in per cent, and what is left for the seller.</summary>
    public string Tell(string key) => Texts.Fill(key, Price, fee, (100 - fee) * Price / 100);

    public override void Follow(SellCategory? category, SellEntry? entry)
    {
        HasLimits = entry != null;
        setKcoinsSliderLimits(entry ?? SellEntry.None);
    }

    void setKcoinsSliderLimits(SellEntry entry)
    {
        fee = entry.Fee;
        Maximum = Math.Max(entry.MinPrice, entry.MaxPrice);
        Minimum = entry.MinPrice;
        Set((entry.MinPrice + entry.MaxPrice) / 3);
        OnPropertyChanged(nameof(Earnings));
    }

    public override void Fill(Product product)
    {
        listed = product.PriceIn("KCoins");
        // What this figure means is not settled, so it counts only where the product has no price.
        if ((Listed ?? Figures.ReadWhole(product.Characteristic("amountOfData"))) is not { } coins)
            return;
        if (!HasLimits)
        {
            Maximum = coins;
            Minimum = coins;
        }
        Set(coins);
    }

    void Set(int price) => kcoinsSlider = Math.Clamp(price, Minimum, Maximum);

    /// <summary>A price that the seller leaves alone goes back as it came.</summary>
    public override string Write(bool isLong) => getKcoinsPaymentObject(Listed == Price ? listed!.Received : Price, isLong);
}
