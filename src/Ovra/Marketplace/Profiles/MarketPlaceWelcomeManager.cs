using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Browsing;
using Ovra.Platform;

namespace Ovra.Marketplace.Profiles;

/// <summary>The door of the marketplace: who has a profile goes straight in, anybody else gets one and is welcomed.</summary>
public sealed partial class MarketPlaceWelcomeManager(MarketServices market, MarketPlaceMain main) : MarketScreen(market)
{
    const int FormPage = 2;

    public ProfileForm Form { get; } = new(market);

    /// <summary>The welcome or the marketplace; nothing until it is known which.</summary>
    [ObservableProperty]
    public partial MarketScreen? Shown { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(NextText), nameof(IsOnForm))]
    public partial int Page { get; set; }

    public string NextText => Texts[Page == 0 ? "videdevizor_T&CandPP_confirmation" : "videdevizor_add_next"];
    public bool IsOnForm => Page == FormPage;

    /// <summary>Without an answer the panel's button only closes it: the door offers another try by itself.</summary>
    Handling AtTheDoor => new() { TryAgain = Handling.OnlyClose, AfterRefusal = () => Scene.Stage.Reload(withOpening: true) };

    protected override bool OpensWithScene => true;

    protected override void OnOpen() => getMarketplaceUserProfileInitialyCommand.Execute(null);

    /// <summary>Whether a refusal means that the customer has no profile.</summary>
    public static bool HasNoProfile(WebReply reply) => reply is { Status: 400, ErrorCode: "216" };

    public static void saveUserInformationLocaly(PreferenceStore store, MarketProfile profile) =>
        store.Change(keys =>
        {
            keys[Cons.MarketPlaceUserProfileActivated] = "true";
            keys[Cons.MarketPlaceUserProfileID] = profile.Id;
            keys[Cons.MarketPlaceUserName] = profile.Name;
            keys[Cons.MarketPlaceUserBirthdate] = profile.BirthDate;
            keys[Cons.MarketPlaceUserLocation] = profile.Town;
            keys[Cons.MarketPlaceUserMsisdn] = profile.Contact;
            keys[Cons.MarketPlaceUserContactPrivacy] = profile.Privacy;
            keys[Cons.MarketPlaceUserImgUrl] = profile.Picture;
        });

    [RelayCommand]
    async Task getMarketplaceUserProfileInitialy()
    {
        HasFailed = false;
        await Run(async () =>
        {
            var request = Http.prepareGetUserProfile();
            if (await Try(request, AtTheDoor) is not { } reply)
                return;
            if (HasNoProfile(reply))
                await CreateUserProfile();
            else if (reply is { Status: 200, Body.Exists: true })
                Enter(MarketProfile.From(reply.Body));
            else if (reply.Status == 200)
                Requests.Unreadable(Scene, request, reply, AtTheDoor);
            else if (reply.Status is not (400 or 401))
                Refused(request, reply, AtTheDoor);
        });
        HasFailed = Shown == null;
    }

    async Task CreateUserProfile()
    {
        if (await Tell(Http.prepareCreateUserProfile(), AtTheDoor))
            await getMarketplaceUserProfileForWelcome();
    }

    async Task getMarketplaceUserProfileForWelcome()
    {
        if (await Ask(Http.prepareGetUserProfile(), AtTheDoor) is not { } record)
            return;
        Form.Fill(MarketProfile.From(record));
        Shown = this;
    }

    [RelayCommand]
    void Next() => Page = Math.Min(Page + 1, FormPage);

    /// <summary>The profile stays as it was made; the own shop and the selling forms need it stored all the same.</summary>
    [RelayCommand]
    void skipBtn() => Enter(Form.Saved);

    [RelayCommand]
    Task saveDataBtn() => UpdateUserProfile();

    Task UpdateUserProfile() => Form.UpdateProfile(startUserAlreadyActiveJourney, pictured: () => Scene.Stage.Reload(withOpening: true));

    void Enter(MarketProfile profile)
    {
        saveUserInformationLocaly(Market.Store, profile);
        main.Profile.Rating = profile.Rating;
        startUserAlreadyActiveJourney();
    }

    void startUserAlreadyActiveJourney()
    {
        Shown = main;
        main.Open();
    }
}
