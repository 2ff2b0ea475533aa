using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.DataMarket.Giving;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;

namespace Ovra.DataMarket;

/// <summary>The first screen for giving bundles: no tabs, limits or contacts, but a few pages that explain it.</summary>
public sealed partial class VidedEvizor : Controller
{
    static readonly Generation Oldest = new(Handling.RenewingUnreported);

    readonly DataMarketServices market;

    public VidedEvizor(Scene scene, DataMarketServices market)
        : base(scene)
    {
        this.market = market;
        Transfer = new(scene, market, Oldest) { IsBasic = true };
        Transfer.Done += closeSuccessPanel;
        var items = market.Texts.Numbered("referral", "referral_more_info");
        Pages = [.. items.Select((item, i) => new MoreInfoPage(item["name"], item["text"], item["value"], IsLast: i == items.Count - 1))];
    }

    public BundleTransfer Transfer { get; }
    public IReadOnlyList<MoreInfoPage> Pages { get; }

    [ObservableProperty]
    public partial bool moreInfoPanel { get; set; }

    protected override void OnOpen() => Transfer.Open();

    [RelayCommand]
    public void openMoreInfoPanel() => moreInfoPanel = true;

    [RelayCommand]
    void CloseMoreInfo() => moreInfoPanel = false;

    public void closeSuccessPanel() => Scene.Stage.Reload();

    /// <summary>The button leads home; the key leads to where the customer came from.</summary>
    [RelayCommand]
    public void GoBack() => market.Navigation.openMainMenu();

    protected override bool OnBack()
    {
        if (market.SceneFlow.lastScene is "" or SceneNames.SignIn)
            return false;
        market.SceneFlow.LoadLastScene();
        return true;
    }
}

public sealed record MoreInfoPage(string Picture, string Title, string Text, bool IsLast);
