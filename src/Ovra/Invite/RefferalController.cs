using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Texts;

namespace Ovra.Invite;

/// <summary>What stands over the whole screen, and the way back from it.</summary>
public sealed class RefferalController(Scene scene, SplashReader reader) : Controller(scene)
{
    public PageTexts Texts { get; } = reader.Page("referral");
}

/// <summary>The two tabs: inviting, and where the gifts are.</summary>
public sealed partial class referalNavCtn(Scene scene, SceneTransitioner navigation) : Controller(scene)
{
    [ObservableProperty]
    public partial bool invitePanel { get; private set; } = true;

    [ObservableProperty]
    public partial bool couponsPanel { get; private set; }

    [RelayCommand]
    public void InviteActivated()
    {
        invitePanel = true;
        couponsPanel = false;
    }

    [RelayCommand]
    public void CouponsActivated()
    {
        invitePanel = false;
        couponsPanel = true;
    }

    [RelayCommand]
    void OpenCoupons() => navigation.openExtras();
}
