/*
 * Loads the markup of the invite screen; the record is the data context that holds a controller
 * for each area.
 */
using Avalonia.Controls;

namespace Ovra.Invite;

public partial class ReferalView : UserControl
{
    public ReferalView() => InitializeComponent();
}

/// <summary>The areas of the screen.</summary>
public sealed record ReferalScene(RefferalController Page, referalNavCtn Tabs, RefferalInviteFriend Invite, progressBar Friends);
