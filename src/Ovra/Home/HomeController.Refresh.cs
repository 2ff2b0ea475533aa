using Ovra.Backend;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.Home;

// What a visit reads from the backends.
partial class HomeController
{
    /// <summary>Seconds until a slow answer blocks the screen, and until home shows what is stored instead.</summary>
    const double Blink = 0.4,
        Patience = 5;

    async Task getSplashData(string splashVersion, string splashHash)
    {
        var request = Http.prepareGetSplash(splashVersion, splashHash);
        // With a menu from last time nobody waits for the same document at every visit.
        var isUnseen = visits.HasAskedForDocument && home.Menu.Items.Any();
        visits.HasAskedForDocument = true;
        var asked = Try(request, (isUnseen ? Handling.Quiet : Handling.Usual) with { Blocks = false, Renews = DocumentRenews });
        if (isUnseen)
            checkIfDirectoryisCreated();
        var late = isUnseen || await IsLate(asked);
        if (late)
            continueAfterSplashIsReady();
        try
        {
            if (await asked is not { Status: not 401 } reply)
                return;
            // After a page that is no document, or without a menu from last time, the next visit asks again.
            visits.IsDocumentRead = reply.IsSuccess ? reply.Body.Exists : home.Menu.Items.Any();
            var isNew = reply.IsSuccess && home.Texts.Take(reply);
            if (isNew)
            {
                if (RenewsPictures)
                    home.Images.Delete();
                handleDashboardShowing();
                LookForPromotions();
                if (late)
                    initialiseTiles();
            }
            if (isNew || !isUnseen)
                checkIfDirectoryisCreated();
            if (!reply.IsSuccess)
                Requests.Report(Scene, request, reply);
            else if (!reply.Body.Exists)
                Requests.Unreadable(Scene, request, reply, Handling.Quiet);
        }
        finally
        {
            if (!late && !Closed.IsCancellationRequested)
                continueAfterSplashIsReady();
        }
    }

    /// <summary>Blocks the screen while the document is on its way, unless it comes at once or takes too long.</summary>
    async Task<bool> IsLate(Task<WebReply?> asked)
    {
        if (await Task.WhenAny(asked, Wait(Blink)) == asked)
            return false;
        using var blocking = Requests.Loading.Show();
        // Without a menu from last time there is nothing to show instead.
        if (home.Menu.Items.Any())
            return await Task.WhenAny(asked, Wait(Patience)) != asked;
        await Task.WhenAny(asked);
        return false;
    }

    async Task getYouthProfile()
    {
        visits.numberOfTimesHasRequestedUserNameAndProfilePicture++;
        var request = Http.prepareGetYouthProfile();
        if (await Try(request, Handling.Renewing with { Blocks = false }) is not { } reply)
            return;
        if (!reply.IsSuccess)
        {
            Refused(request, reply, ProfileRefused);
            return;
        }
        var profile = new YouthProfile(reply.Body[0]);
        if (!profile.Exists)
        {
            Requests.Unreadable(Scene, request, reply, ProfileRefused);
            return;
        }
        Remember(profile);
        showNameAndProfilePicture();
        var message = profile["promotion"];
        notificationTitle = message["value"];
        notificationDescription = message["description"];
        notificationSceneName = message["type"];
        notificationLogicHandler();
        // A profile that does not say what kind of customer this is changes nothing about it.
        if (profile["customer_type"]["value"].Text is { Length: > 0 } kind)
            home.Store.Set(Cons.KorOrNot, kind);
    }

    async Task getDailyRateAndVidedEvizorKcoinsAvailability()
    {
        if (await ReadEligibility())
            visits.IsEligibilityRead = true;
    }
}
