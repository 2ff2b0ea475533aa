/*
 * Prepares a data folder for a customer who is already signed in, and can run the app on it inside
 * this process. Folder writes two files that must agree: the operator's state and the app's
 * preferences, both holding the same number and tokens. Uses starts a server on that state, shows
 * the app, runs the work and removes the folder; AppMeasures takes the folder alone and starts the
 * app as a process.
 */
using Avalonia.Controls;
using Ovra.Backend;
using Ovra.Desktop;
using Ovra.Engine;
using Ovra.Operator;
using Ovra.Platform;

namespace Ovra.Benchmark;

/// <summary>A data folder with which the app opens at home.</summary>
static class SignedInCustomer
{
    const string Number = "355691000001";

    /// <summary>Runs the app in this process, from the moment at which its home screen has settled.</summary>
    public static async Task Uses(Window window, Func<OvraApp, AppView, Task> work)
    {
        var folder = Folder();
        using var server = Server.Start(Path.Combine(folder, "operator.json"), TimeProvider.System);
        var app = new OvraApp(
            DesktopDevice.Make(folder, () => window, () => [], () => { }),
            new Settings(Json.Missing, server.Operator.Address),
            new Network(),
            TimeProvider.System
        );
        var view = new AppView(app);
        window.Content = view;
        app.Stage.Frames.Attach(window);
        app.Start();
        // Nothing reports that the home screen is ready, so the work simply starts after five
        // seconds.
        await Task.Delay(5000);
        await work(app, view);
        app.End();
        Delete(folder);
    }

    /// <summary>A picture that is just arriving may still be written.</summary>
    public static void Delete(string folder)
    {
        // A failed try is followed by a wait of 100 ms, ten times at most. The eleventh failure,
        // with tries at 0, passes the filter by and reaches the caller, after about a second in
        // all.
        for (var tries = 10; Directory.Exists(folder); tries--)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
            }
            catch (IOException) when (tries > 0)
            {
                Thread.Sleep(100);
            }
        }
    }

    public static string Folder()
    {
        var folder = Directory.CreateTempSubdirectory("ovra-benchmark-").FullName;
        var file = Path.Combine(folder, "operator.json");
        var local = new LocalOperator(file, TimeProvider.System);
        // The tokens must be given before the state is saved, or a server started from the file
        // would not have them.
        var (access, refresh) = local.GiveTokens(Number);
        local.State.Save(file);
        var store = new PreferenceStore(folder, "preferences");
        store.Change(keys =>
        {
            keys[Cons.selectedLanguage] = "en";
            keys[Cons.authUserMsisdn] = Number;
            keys[Cons.classOfService] = "prepaid";
            keys[Cons.tariffPlan] = "Plimo";
            keys[Cons.KorOrNot] = "1";
            // Both pairs of keys get the same tokens, so one sign-in serves for both.
            keys[Cons.loggedInUserKorAccessToken] = keys[Cons.loggedInUserEu2Token] = access;
            keys[Cons.loggedInUserKorRefreshAccessToken] = keys[Cons.loggedInUserEu2RefreshToken] = refresh;
        });
        store.Save();
        return folder;
    }
}
