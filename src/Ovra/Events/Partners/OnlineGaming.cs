/*
 * Shows the tournament that the backend describes and carries out its one button. Opening the
 * screen and Shown both load the reply, which is kept in tournament and copied into the shown
 * texts. Apply later reads the same reply to choose between an outside link, a web view and the
 * winner panel.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Requesting;

namespace Ovra.Events.Partners;

/// <summary>The online tournament. The backend says what its one button reads and does; failures are only reported.</summary>
public sealed partial class OnlineGaming(Scene scene, EventServices services)
    : EventScreen(scene, services, "OnlineGaming"),
        IReadsWhenShown
{
    /// <summary>
    /// The last usable reply. Offering and Characteristic read from it, so it must be replaced
    /// before the texts are filled.
    /// </summary>
    Json tournament = Json.Missing;

    /// <summary>
    /// Starts with the text from the splash data, so the screen has a title before the first reply
    /// and keeps it if none comes.
    /// </summary>
    [ObservableProperty]
    public partial string OnlineGamingTitle { get; private set; } =
        services.Texts.getStringFromSplash("OnlineGaming", "online_gaming_name");

    [ObservableProperty]
    public partial string OnlineGamingSubTitle { get; private set; } = "";

    [ObservableProperty]
    public partial string OnlineGamingAplikoBtn { get; private set; } = "";

    [ObservableProperty]
    public partial string termsAndConditionsInfoText { get; private set; } = "";

    [ObservableProperty]
    public partial bool OnlineGamingWinnerPanel { get; private set; }

    [ObservableProperty]
    public partial string OnlineGamingWinnerPanelSubTitle { get; private set; } = "";

    [ObservableProperty]
    public partial string OnlineGamingWinnerPanelCouponText { get; private set; } = "";

    Json Offering => tournament[0]["parts"]["productOffering"][0];

    /// <summary>
    /// Searches the characteristics of the first record only, hence the 0.
    /// </summary>
    Json Characteristic(string name) =>
        GeneralFunctions.getObjectFromCharacteristicsWhereAtribute(0, tournament, "characteristicName", name);

    /// <summary>
    /// Does the same as a later showing, so the details are read anew both times.
    /// </summary>
    protected override void OnOpen() => Shown();

    public void Shown() => _ = Run(getOnlineGamingTournamentDetails);

    async Task getOnlineGamingTournamentDetails()
    {
        // Closed before the request, so it is gone even when no new details come.
        OnlineGamingWinnerPanel = false;
        // A missing or empty reply leaves the earlier tournament and texts in place.
        if (await Ask(Http.prepareGetOnlineGamingTournament(), Handling.Quiet) is not { Count: > 0 } reply)
            return;
        tournament = reply;
        OnlineGamingTitle = Offering["name"];
        OnlineGamingSubTitle = Offering["desc"];
        OnlineGamingAplikoBtn = Characteristic("clientStatus")["value"];
        termsAndConditionsInfoText = Characteristic("termsAndConditions")["value"];
    }

    /// <summary>
    /// One characteristic drives the button: its value is the caption, its type chooses the case
    /// and its description is the address. An unknown type does nothing.
    /// </summary>
    [RelayCommand]
    void Apply()
    {
        var button = Characteristic("clientStatus");
        switch (button["type"].Text)
        {
            case "external":
                Services.General.OpenUrlExternaly(button["description"]);
                break;
            case "webview":
                Services.Webview.openWebviewWithUrl(button["description"]);
                break;
            // Despite its name this case opens no link: it fills the winner panel from the
            // offering, with its id as the coupon text.
            case "deeplink":
                OnlineGamingWinnerPanelCouponText = Offering["id"][0]["value"];
                // Joins the winner text and the agency name with a space, so "Won at" and "X" give
                // "Won at X".
                OnlineGamingWinnerPanelSubTitle = $"{Characteristic("winnerDesc")["value"]} {Offering["id"][0]["schemeAgencyName"]}";
                OnlineGamingWinnerPanel = true;
                break;
        }
    }
}
