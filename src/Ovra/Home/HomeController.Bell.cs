using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Platform;

namespace Ovra.Home;

// The bell: one message at a time, new until it has been followed.
partial class HomeController
{
    string notificationSceneName = "";

    /// <summary>The dot on the bell.</summary>
    [ObservableProperty]
    public partial bool notificationAlert { get; private set; }

    /// <summary>The bell can be pressed.</summary>
    [ObservableProperty]
    public partial bool notificationBtn { get; private set; }

    [ObservableProperty]
    public partial bool notificationPanel { get; set; }

    [ObservableProperty]
    public partial string notificationTitle { get; private set; } = "";

    [ObservableProperty]
    public partial string notificationDescription { get; private set; } = "";

    [ObservableProperty]
    public partial string NotificationAction { get; private set; } = "";

    void notificationLogicHandler()
    {
        var title = notificationTitle.ToLowerInvariant();
        var isNew = title != "" && !title.Equals(home.Store.Text(Cons.notificatinValueToCompare), StringComparison.OrdinalIgnoreCase);
        if (isNew)
            home.Store.Change(keys =>
            {
                keys[Cons.notificatinValueToCompare] = title;
                keys[Cons.newUnreadNotification] = "true";
            });
        var isUnread = home.Store.Truth(Cons.newUnreadNotification);
        notificationAlert = title != "" && isUnread;
        // Once there was something new it can be read again; without a message there is nothing to open.
        notificationBtn = title != "" && (isUnread || notificationBtn);
    }

    [RelayCommand]
    public void openNotificationPanel()
    {
        NotificationAction = home.Texts.getStringFromSplash("VoiceOfOvra", "voo_redirect_button");
        notificationPanel = true;
    }

    [RelayCommand]
    void FollowNotification()
    {
        home.Store.Set(Cons.newUnreadNotification, false);
        notificationPanel = notificationAlert = notificationBtn = false;
        home.Navigation.openScene(notificationSceneName);
        TrackNotification();
    }
}
