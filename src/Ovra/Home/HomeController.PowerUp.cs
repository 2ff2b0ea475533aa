using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Home.Bubbles;
using Ovra.Home.Offers;
using Ovra.Values;

namespace Ovra.Home;

// The power-up: an offer on a card where flowers come and go. A tap on one buys it.
partial class HomeController
{
    protected string powerUpPromoID { get; private set; } = "";
    protected string powerUpPromoCategoryID { get; private set; } = "";

    /// <summary>The card with the offer.</summary>
    [ObservableProperty]
    public partial bool PowerUpContainer { get; set; }

    [ObservableProperty]
    public partial string PowerUpDescription { get; private set; } = "";

    [ObservableProperty]
    public partial string PowerUpName { get; private set; } = "";

    [ObservableProperty]
    public partial string PowerUpShortDescription { get; private set; } = "";

    /// <summary>"" when it is 0 or not told.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(HintText))]
    public partial string PowerUpPrice { get; private set; } = "";
    public string HintText => Texts[PowerUpPrice == "" ? "power_up_gift_hint" : "power_up_hint"];

    /// <summary>How it works: hidden by a tap on a flower, back after a failure.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(HintOpacity))]
    public partial bool PowerUpHint { get; private set; } = true;
    public double HintOpacity => PowerUpHint ? 1 : 0;

    [ObservableProperty]
    public partial bool powerUpPromoSuccessPanel { get; set; }

    public FlowerController Flowers { get; } = flowers;

    /// <summary>The screen's bubbles: their panels lie over it too.</summary>
    public animController? Bubbles { get; set; }

    async Task checkPowerUpPromo()
    {
        if (await Ask(Http.preparePowerUpPromo(), Handling.QuietRenewing) is not { } offers)
        {
            if (!home.General.CheckInternetConnection())
                Requests.NoConnection.Show();
            return;
        }
        if (OfferRecord.ForSale(offers).FirstOrDefault() is not { } offer)
            return;
        PowerUpDescription = offer.Desc;
        PowerUpName = offer.Name;
        PowerUpShortDescription = offer.Record["shortDescription"];
        PowerUpPrice = PriceOf(offer);
        powerUpPromoID = offer.Id;
        powerUpPromoCategoryID = offer.Category;
        if (home.PastPowerUps.Contains(powerUpPromoID))
            return;
        // It comes by itself, so it waits until the customer is through with what is open, or about to be drawn.
        while (Scene.Stage.IsCovered || Rating.RatingPrefab || Bubbles is { IsRaised: true })
            await Wait(0.5);
        PowerUpContainer = true;
        Flowers.SpownFlower();
    }

    static string PriceOf(OfferRecord offer) =>
        offer.FinalPrice == "" || Figures.Read(offer.FinalPrice) == 0 ? "" : $"{Quantity.Price(offer.FinalPrice, offer.FinalCurrency)}";

    [RelayCommand]
    void PutPowerUpAway()
    {
        home.PastPowerUps.Add(powerUpPromoID);
        PowerUpContainer = false;
        Flowers.spownShowIndicator = false;
    }

    public void callActivatePowerUpPromo()
    {
        PowerUpHint = false;
        _ = Run(() => activatePowerUpPromo(powerUpPromoID));
    }

    protected async Task activatePowerUpPromo(string productID)
    {
        var request = Http.prepareActivateSummerDayPromo(productID);
        var order = new Order($"power-up {productID}")
        {
            SeenAt = Whereabouts.Balance,
            Repeat = () => _ = Run(() => activatePowerUpPromo(productID)),
        };
        home.PastPowerUps.Add(productID);
        var result = await TryPlace(request, order);
        if (result.End is OrderEnd.Refused or OrderEnd.NotPlaced)
        {
            home.PastPowerUps.Remove(productID);
            PowerUpHint = true;
        }
        if (result.Refusal is { } refusal)
            Refused(request, refusal, order);
        if (!result.IsDone)
            return;
        Flowers.spownShowIndicator = false;
        PowerUpContainer = false;
        powerUpPromoSuccessPanel = true;
    }

    /// <summary>Home is read again, now with what was bought, and asks how the customer likes the app.</summary>
    [RelayCommand]
    public void closePowerUpPromoSuccessPanel()
    {
        powerUpPromoSuccessPanel = false;
        visits.shouldOpenRateAppPanel = true;
        home.Navigation.ReloadCurrentScene();
    }
}
