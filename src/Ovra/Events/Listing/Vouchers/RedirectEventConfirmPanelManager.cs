/*
 * Fills one reusable prompt with the event's description and the caller's action, which it passes
 * on without running, so nothing happens before consent.
 */
using Ovra.Foundation.Panels;
using Ovra.Foundation.Texts;

namespace Ovra.Events.Listing.Vouchers;

/// <summary>Asks before an event leads to another screen.</summary>
public sealed class RedirectEventConfirmPanelManager(PageTexts words)
{
    public Prompt Panel { get; } = new();

    public void setUpAndShow(string description, Action newProceedAction) =>
        Panel.Ask(words["events_redirect_title"], description, words["events_redirect_button"], newProceedAction, words["events_not_now"]);
}
