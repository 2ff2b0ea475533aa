using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;

namespace Ovra.Foundation.Navigation;

/// <summary>The ways from screen to screen: one operation for each target, reload, and back.</summary>
public sealed class SceneTransitioner(Stage stage, Action<string, string, string> analytics)
{
    /// <summary>Screens to come back to, the latest last.</summary>
    public List<string> userVisitedScenesHistory { get; } = [];

    public void openScene(string name, object? opening = null) => stage.Load(name, opening);

    public void openSignIn() => stage.Load(SceneNames.SignIn);

    public void openBalanceCheck() => stage.Load(SceneNames.BalanceCheck);

    public void openBalanceV2() => stage.Load(SceneNames.BalancaNew);

    public void openContactUs()
    {
        analytics("Dashboard", "Other", "Support");
        stage.Load(SceneNames.ContactUs);
    }

    public void openDavuzEzed() => stage.Load(SceneNames.makeKuvo);

    public void openPortofolio(bool saveCurrentScene)
    {
        if (saveCurrentScene && stage.Current is { } scene)
            userVisitedScenesHistory.Add(scene.Name);
        stage.Load(SceneNames.Portofolio);
    }

    public void openUnGame() => stage.Load(SceneNames.UNGame);

    public void openTarvoSpace() => stage.Load(SceneNames.TarvoSpace);

    public void openZelvo() => stage.Load(SceneNames.Gameplay);

    public void openRefferal() => stage.Load(SceneNames.Referal);

    public void openExtras() => stage.Load(SceneNames.MyCoupons);

    public void openSpareTire() => stage.Load(SceneNames.sTire);

    public void openVidedEvizor() => stage.Load(SceneNames.VidedEvizor);

    public void openZonki() => stage.Load(SceneNames.Zonki);

    public void openReward() => stage.Load(SceneNames.Reward);

    public void openBilling() => stage.Load(SceneNames.Billing);

    public void openMainMenu() => stage.Load(SceneNames.NewMM);

    public void openFlowerBox() => stage.Load(SceneNames.FlowerBox);

    public void openShenValentin() => stage.Load(SceneNames.LoveBox);

    public void openWebViewScene() => stage.Load(SceneNames.WebviewScene);

    public void openScanQrScene() => stage.Load(SceneNames.loveQrCodeScanner);

    public void openAgora() => stage.Load(SceneNames.SceneHome);

    public void openUniWebview() => stage.Load(SceneNames.UniWebviewScene);

    public void openHeroBundle() => stage.Load(SceneNames.makeKuvo);

    public void openMarketPlace() => stage.Load(SceneNames.MarketPlace);

    public void openMarketPlaceExtra() => stage.Load(SceneNames.MarketPlaceExtra);

    public void openTopUp() => stage.Load(SceneNames.TopUp);

    public void openSceneTest() => stage.Load(SceneNames.NewDB);

    public void openSceneNewMM2() => stage.Load(SceneNames.NewMM2);

    public void openSpinTheWheel() => stage.Load(SceneNames.SpinTheWheel);

    public void open2020() => stage.Load(SceneNames._20_20);

    public void openDervoMeKorvanet2022() => stage.Load(SceneNames.DervoMeKorvanet2022);

    public void openWanzoMeKorvanet() => stage.Load(SceneNames.WanzoMeKorvanet);

    public void openWanzoMeKorvanetHomeLogo() => stage.Load(SceneNames.WanzoMeKorvanet, new SurpriseOpening());

    public void openSettings() => stage.Load(SceneNames.Settings);

    public void openMyAccount() => stage.Load(SceneNames.Settings, new MyAccountOpening());

    public void openGifWebTester() => stage.Load(SceneNames.GifDemo);

    public void ReloadCurrentScene() => stage.Reload();

    /// <summary>To the screen that asked to be come back to, else home.</summary>
    public void GoSceneBackOrDashboard()
    {
        if (userVisitedScenesHistory is not [.., { Length: > 0 } last])
        {
            openMainMenu();
            return;
        }
        userVisitedScenesHistory.RemoveAt(userVisitedScenesHistory.Count - 1);
        stage.Load(last);
    }
}

/// <summary>Opens the ticket campaign with its surprise, as a tap on the home screen's logo does.</summary>
public sealed record SurpriseOpening;

/// <summary>Opens Settings on the account, as a tap on the home screen's profile picture does.</summary>
public sealed record MyAccountOpening;

/// <summary>Remembers the screen before this one.</summary>
public sealed class SceneFlowManager
{
    readonly Stage stage;

    public SceneFlowManager(Stage stage)
    {
        this.stage = stage;
        // A screen that is only read again is not where the customer came from.
        stage.Left += (scene, again) =>
        {
            if (!again)
                lastScene = scene.Name;
        };
    }

    public string lastScene { get; private set; } = "";
    public string currentScene { get; private set; } = "";

    public void LoadLastScene()
    {
        if (lastScene == "")
            return;
        (lastScene, currentScene) = (currentScene, lastScene);
        stage.Load(currentScene);
    }
}

/// <summary>Opens a screen by the name that a button carries.</summary>
public sealed partial class OpenSceneManager(Stage stage)
{
    [RelayCommand]
    public void OpenScene(string name) => stage.Load(name);
}

/// <summary>Tells engineers how long the way from a screen to the next one took.</summary>
public sealed class SceneTransitionTimeController
{
    public SceneTransitionTimeController(Stage stage, DebugLog log)
    {
        stage.Left += (_, _) => leavedAnotherSceneDateTime = stage.Time.GetUtcNow();
        stage.Opened += _ =>
        {
            openTime = stage.Time.GetUtcNow();
            if (leavedAnotherSceneDateTime is { } left)
                log.Write(nameof(SceneTransitionTimeController), $"Transition time in milisec: {(openTime - left).TotalMilliseconds:0}");
        };
    }

    public DateTimeOffset? leavedAnotherSceneDateTime { get; private set; }
    public DateTimeOffset openTime { get; private set; }
}
