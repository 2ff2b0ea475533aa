/*
 * Fills two lists of switches from the backend and sends each flip back. A read puts both lists
 * into waiting, then asks for the record twice, one after the other, and takes a different branch
 * of it for each list. It also stores the id that a later flip needs, so a read has to succeed
 * before switches exist. Each switch gets a send function whose answer decides whether it stays
 * moved.
 */
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>Contact preferences and data permissions: each flip of a switch goes to the backend at once.</summary>
public sealed partial class navManager
{
    /// <summary>
    /// Made at first use. Asking again from either list reads both.
    /// </summary>
    public ConsentList ContactPreferences => field ??= new ConsentList(Texts, () => Run(ReadConsents));
    public ConsentList DataPermissions => field ??= new ConsentList(Texts, () => Run(ReadConsents));

    /// <summary>Two reads of one record: the one for the permissions goes out whatever became of the other, and fails quietly.</summary>
    async Task ReadConsents()
    {
        // Both lists are emptied before the first request, so the second does not show old
        // switches while it waits its turn.
        ContactPreferences.Wait();
        DataPermissions.Wait();
        var handling = new Handling
        {
            Blocks = false,
            Renews = Renewal.OnEvery401,
            Resends = true,
            TryAgain = () => Run(ReadConsents),
        };
        var preferences = await Ask(Http.prepareGetContactPreferncesAndDataPermissions(), handling);
        ContactPreferences.Show(
            Read(preferences, profile => profile["parts"]["partyPreference"]["partyPreference"], ContactPreferencesToggleValueChanged)
        );

        var request = Http.prepareGetContactPreferncesAndDataPermissions();
        var permissions = await Try(request, handling);
        // A reply that failed is reported here. No reply at all is not reported, but the list
        // still shows that its rows did not come.
        if (permissions is { IsSuccess: false })
            Requests.Report(Scene, request, permissions);
        DataPermissions.Show(
            Read(
                permissions is { IsSuccess: true } ? permissions.Body : null,
                profile => profile["parts"]["partyPermission"]["permission"]["partyPermission"],
                DataPermissionsToggleValueChanged
            )
        );
    }

    /// <summary>
    /// Null means that no profile came, and the list shows a failure; an empty list means that the
    /// profile had no entries.
    /// </summary>
    List<Consent>? Read(Json? reply, Func<Json, Json> entries, Func<Consent, Task<bool>> send)
    {
        if (reply?[0] is not { Exists: true } profile)
            return null;
        // Send reads this id from the store at each flip.
        store.Set(Cons.PPID, profile["id"][0]["value"]);
        // Only "on" and "ON" turn a switch on; any other status, a missing one included, leaves it
        // off.
        return
        [
            .. entries(profile).Select(e => new Consent(e["id"][0]["value"], e["name"], e["desc"], e["status"].Text is "on" or "ON", send)),
        ];
    }

    Task<bool> ContactPreferencesToggleValueChanged(Consent consent) => Send(consent, Http.prepareUpdateContactPreferences);

    Task<bool> DataPermissionsToggleValueChanged(Consent consent) => Send(consent, Http.prepareUpdateDataPermissions);

    /// <summary>True when the backend has taken it.</summary>
    async Task<bool> Send(Consent consent, Func<string, string, string, WebRequest> prepare)
    {
        // Becomes true only when Tell says so. If the work ends earlier, the switch is told that
        // it was refused.
        var isTaken = false;
        await Run(async () =>
        {
            var request = prepare(store.Text(Cons.PPID), consent.Id, consent.IsOn ? "on" : "off");
            isTaken = await Tell(request, Handling.StayRenewing with { Blocks = false });
        });
        return isTaken;
    }
}
