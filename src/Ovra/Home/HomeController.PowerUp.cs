using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Requesting;
using Ovra.Home.Bubbles;
using Ovra.Home.Offers;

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
        if (offers[0] is not { Exists: true } offer)
            return;
        PowerUpDescription = offer["desc"];
        PowerUpName = offer["name"];
        PowerUpShortDescription = offer["shortDescription"];
        powerUpPromoID = offer["id"][0]["value"];
        powerUpPromoCategoryID = offer["category"][0]["value"];
        // Who has put an offer away is not bothered with it at every visit.
        if (visits.PutAwayPowerUp == powerUpPromoID)
            return;
        // It comes by itself, so it waits until the customer is through with what is open.
        while (Scene.Stage.IsCovered || Bubbles is { IsRaised: true })
            await Wait(0.5);
        PowerUpContainer = true;
        Flowers.SpownFlower();
    }

    [RelayCommand]
    void PutPowerUpAway()
    {
        visits.PutAwayPowerUp = powerUpPromoID;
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
        var handling = Handling.Usual with { Renews = Renewal.OnEvery401, Order = $"power-up {productID}" };
        var request = Http.prepareActivateSummerDayPromo(productID);
        if (await Try(request, handling) is not { } reply)
            return;
        if (reply.Status != 200)
        {
            PowerUpHint = true;
            Refused(request, reply, handling with { Repeat = () => _ = Run(() => activatePowerUpPromo(productID)) });
            return;
        }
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
