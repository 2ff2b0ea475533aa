/*
 * Names the scenes that code loads, compares and looks up, so that each spelling stands in one
 * place. Stage.Load takes these values, and link handling and the market switch compare or pass
 * them. As compile-time constants they also serve as switch patterns, as in bottomMenuHandler. A
 * value has to match its scene's name exactly, whatever the identifier looks like.
 */
using Ovra.Backend;

namespace Ovra.Foundation.Navigation;

/// <summary>
/// The screens, each constant spelt as its scene. The stage ignores a name that it does not know, so a slip in a text would only
/// show as a button that does nothing.
/// </summary>
public static class SceneNames
{
    /// <summary>
    /// An identifier can't begin with a digit, hence the leading underscore; the value has none.
    /// </summary>
    public const string _20_20 = "20_20";
    public const string ActivateBundle = "ActivateBundle";
    public const string ARCameraGYRO = "ARCameraGYRO";
    public const string BalancaNew = "BalancaNew";
    public const string BalanceCheck = "BalanceCheck";
    public const string Billing = "Billing";
    public const string Bundles = "Bundles";
    public const string BuyProductDetails = "BuyProductDetails";
    public const string Character = "Character";
    public const string CodeX = "CodeX";
    public const string Cola = "Cola";
    public const string ContactUs = "ContactUs";
    public const string Events = "Events";
    public const string EventsNew = "EventsNew";
    public const string FlowerBox = "FlowerBox";
    public const string Gameplay = "Gameplay";
    public const string GiftBox = "GiftBox";
    public const string KnMore = "KnMore";
    public const string LoveBox = "LoveBox";
    public const string loveQrCodeScanner = "loveQrCodeScanner";
    public const string MainEvent = "MainEvent";
    public const string makeKuvo = "makeKuvo";
    public const string MyCoupons = "MyCoupons";
    public const string NewDB = "NewDB";
    /// <summary>
    /// A link kept by DeepLinkLogic until sign-in opens once this screen does, web pages included.
    /// </summary>
    public const string NewMM = "NewMM";
    public const string NewMM2 = "NewMM2";
    public const string OnlineGaming = "OnlineGaming";
    public const string OnlineRecharge = "OnlineRecharge";
    public const string OvraPass = "OvraPass";
    /// <summary>
    /// DeepLinkLogic drops links that arrive while this screen is current; they are not kept for
    /// later.
    /// </summary>
    public const string PINverification = "PINverification";
    public const string Portofolio = "Portofolio";
    public const string RedBox = "RedBox";
    public const string Referal = "Referal";
    public const string Reward = "Reward";
    public const string RewardGift = "RewardGift";
    public const string Rooms = "Rooms";
    public const string SceneHome = "SceneHome";
    public const string Settings = "Settings";
    /// <summary>
    /// Taken from the token handler, so both name the same scene. A waiting link can open from here
    /// too, unless it is a web page.
    /// </summary>
    public const string SignIn = RefreshTokenHandler.SignInScene;
    public const string SpinTheWheel = "SpinTheWheel";
    public const string sTire = "sTire";
    public const string Stories = "Stories";
    /// <summary>
    /// The ampersand can't stand in an identifier, only in the value.
    /// </summary>
    public const string TC = "T&C";
    public const string TarvoSpace = "TarvoSpace";
    public const string TopUp = "TopUp";
    public const string TransferClassic = "TransferClassic";
    public const string TransferMain = "TransferMain";
    public const string TransferSlim = "TransferSlim";
    public const string Tutorial = "Tutorial";
    public const string UNGame = "UNGame";
    /// <summary>
    /// Both markets load this one scene; MarketAreas picks the side by the opening object, so
    /// DataMarketOpening shows data and MarketplaceOpening products.
    /// </summary>
    public const string VidedEvizor = "VidedEvizor";
    public const string WanzoMeKorvanet = "WanzoMeKorvanet";
    public const string welcomeScreen = "welcomeScreen";
    public const string Zonki = "Zonki";

    // These screens are gone: opening one changes nothing.
    public const string DervoMeKorvanet2022 = "DervoMeKorvanet2022";
    public const string GifDemo = "GifDemo";
    public const string MarketPlace = "MarketPlace";
    public const string MarketPlaceExtra = "MarketPlaceExtra";
    public const string UniWebviewScene = "UniWebviewScene";
    public const string WebviewScene = "WebviewScene";
}
