using System.Text.Json.Nodes;
using Avalonia.Controls;
using Microsoft.Extensions.Time.Testing;
using Ovra.Backend;
using Ovra.Desktop;
using Ovra.Engine;
using Ovra.Operator;
using Ovra.Platform;
using Ovra.Tests;
using Xunit;

[assembly: AssemblyFixture(typeof(TestApp.Disk))]

namespace Ovra.Tests;

/// <summary>
/// The whole app in a window, with an operator of its own. Time passes only while a test waits, in small steps, or when it is moved.
/// Here is the phone; its customer has Hands and Eyes, and the Operator knows what has been ordered.
/// </summary>
public sealed partial class TestApp : IAsyncDisposable
{
    public const string Prepaid = "91000001",
        Postpaid = "91000002",
        Hybrid = "91000003",
        Guest = "81000004";

    static readonly string Folders = Directory.CreateTempSubdirectory("ovra-tests-").FullName;
    static int phones;

    string folder = NewFolder();
    Wire? wire;

    static string NewFolder() => Directory.CreateDirectory(Path.Combine(Folders, (++phones).ToString())).FullName;

    OvraApp? app;
    bool withPhone;
    Window? shown;

    TestApp()
    {
        Operator = new LocalOperator(null, Time);
        Operator.SmsSent += (_, _, text) => Sms.Add(text);
        TestApplication.BindingFaults.Found.Clear();
    }

    public FakeTimeProvider Time { get; } = new(new DateTimeOffset(2026, 5, 4, 3, 2, 1, TimeSpan.Zero));
    public LocalOperator Operator { get; }
    public List<string> Sms { get; } = [];
    public List<Uri> OpenedOutside { get; } = [];

    /// <summary>The system has a program for every address.</summary>
    public bool HasPrograms { get; set; } = true;

    /// <summary>The phone around the app: web pages, files, contacts, clipboard, sounds.</summary>
    public TestPhone Phone { get; } = new();
    public bool IsOnline { get; set; } = true;
    public bool HasQuit { get; private set; }
    public OvraApp App => app!;
    Window window => shown!;
    public PreferenceStore Store => App.Store;
    public string Scene => App.Stage.Current?.Name ?? "";

    /// <summary>A phone on which nobody has signed in yet.</summary>
    /// <param name="atOffer">Stay where the identity login is offered.</param>
    /// <param name="withPhone">In the desktop's window, with the phone that text messages arrive on.</param>
    public static async Task<TestApp> Fresh(string language = "en", bool atOffer = false, bool withPhone = false)
    {
        var test = new TestApp { withPhone = withPhone };
        using (var store = test.NewStore())
            store.Value.Set(Cons.selectedLanguage, language);
        test.Start();
        await test.Until(() => test.Scene == "SignIn" && test.App.Texts.ramSplash["config"].Exists, "the sign-in screen with its texts");
        await test.Sees("idaasPromtPanel");
        if (!atOffer)
            test.PressBack();
        return test;
    }

    /// <summary>At home, signed in with one of the ready-made numbers or any other that has an account.</summary>
    /// <param name="answers">What becomes of every answer on its way.</param>
    public static async Task<TestApp> SignedIn(
        string number = Prepaid,
        string language = "en",
        Action<Customer>? line = null,
        Func<JsonNode, JsonNode>? answers = null
    )
    {
        var test = new TestApp { Everything = answers };
        var customer = test.Operator.State.Customers["3556" + number];
        line?.Invoke(customer);
        var (access, refresh) = test.Operator.GiveTokens(customer.Number);
        using (var store = test.NewStore())
            store.Value.Change(keys =>
            {
                keys[Cons.selectedLanguage] = language;
                keys[Cons.authUserMsisdn] = customer.Number;
                keys[Cons.loggedInUserKorAccessToken] = keys[Cons.loggedInUserEu2Token] = access;
                keys[Cons.loggedInUserKorRefreshAccessToken] = keys[Cons.loggedInUserEu2RefreshToken] = refresh;
                keys[Cons.classOfService] = customer.ClassOfService;
                keys[Cons.tariffPlan] = customer.TariffPlan;
                keys[Cons.KorOrNot] = customer.IsSubscriber ? "1" : "0";
            });
        test.Start();
        await test.Until(() => test.Scene == "NewMM" && test.App.Texts.ramSplash["config"].Exists, "the home screen with its texts");
        await test.Quiet();
        return test;
    }

    /// <summary>For <see cref="SignedIn"/>: a line without bundles that has this much data.</summary>
    public static Action<Customer> WithData(int mb) =>
        line =>
        {
            line.Bundles.Clear();
            line.DataMb = mb;
        };

    Opened NewStore() => new(new PreferenceStore(folder, "preferences"));

    sealed record Opened(PreferenceStore Value) : IDisposable
    {
        public void Dispose() => Value.Save();
    }

    void Start()
    {
        var device = new Device
        {
            DataFolder = folder,
            Network = new Reachability(this),
            Addresses = new Outside(this),
            Quit = () => HasQuit = true,
            AppVersion = "9.9.9",
            WebViews = Phone,
            Videos = Phone,
            Camera = Phone,
            Speaker = Phone,
            Files = Phone,
            Permissions = Phone,
            Clipboard = Phone,
            AddressBook = Phone,
            PdfReader = Phone,
            QrReader = Phone,
        };
        app = new OvraApp(device, new Settings(Json.Missing, Operator.Address), wire = new Wire(this), Time);
        shown = withPhone
            ? new PhoneWindow(app, Operator)
            : new Window
            {
                Width = 390,
                Height = 844,
                Content = new AppView(app),
            };
        app.Stage.Frames.Attach(window);
        window.Show();
        app.Start();
    }

    /// <summary>The app ends and is started again on the same phone, perhaps by a link.</summary>
    /// <param name="prepare">Runs before the first screen opens.</param>
    public async Task Restart(string? link = null, Action<TestApp>? prepare = null)
    {
        App.End();
        window.Close();
        Start();
        prepare?.Invoke(this);
        if (link != null)
            App.Device.Links.Deliver(link);
        await Until(() => Scene != "", "a screen after the restart");
    }

    /// <summary>
    /// The process ends in the middle of things and the app is started again: nothing gets out any more, and only what was on the disk
    /// is there. Where the window was closed, the screen has ended; where the process was killed, not even that.
    /// </summary>
    public async Task Die(bool isKilled)
    {
        wire!.IsCut = true;
        underWay = 0;
        // A window that closes still writes what has been set; a killed process does not.
        if (!isKilled)
            Store.Save();
        var disk = NewFolder();
        foreach (var file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(disk, Path.GetFileName(file)));
        if (!isKilled)
            App.End();
        window.Close();
        folder = disk;
        Start();
        await Until(() => Scene is not ("" or "SignIn"), "a screen after the restart");
    }

    /// <summary>From the sign-in screen, with the code from the SMS.</summary>
    public async Task SignIn(string number)
    {
        await Sees("inputiMSISDN");
        await Until(() => App.Texts.ramSplash["config"].Exists, "the texts");
        Type("inputiMSISDN", number);
        Tap("hyrOTPButton");
        Tap("confirmMsisdn");
        await Sees("inputiPIN");
        Type("inputiPIN", Sms[^1].Split('/')[^1]);
        Tap("validatePinBtn");
    }

    /// <summary>Somebody else signs in on this phone.</summary>
    public async Task HandOver(string number)
    {
        App.Session.SignOut();
        await Open("SignIn");
        await Sees("idaasPromtPanel");
        PressBack();
        await SignIn(number);
        await Until(() => Scene == "NewMM", "home");
    }

    public async Task Open(string scene, object? opening = null)
    {
        App.Stage.Load(scene, opening);
        await Until(() => Scene == scene, $"the scene {scene}");
    }

    /// <summary>A list that takes every analytics event from now on, as its name and value.</summary>
    public List<string> Events()
    {
        List<string> events = [];
        App.Analytics.Tracked += (name, _, value) => events.Add($"{name} {value}".Trim());
        return events;
    }

    public ValueTask DisposeAsync()
    {
        App.End();
        window.Close();
        Assert.True(TestApplication.BindingFaults.Found.Count == 0, string.Join("\n", TestApplication.BindingFaults.Found));
        return ValueTask.CompletedTask;
    }

    sealed class Reachability(TestApp test) : INetwork
    {
        public bool IsReachable => test.IsOnline;
    }

    sealed class Outside(TestApp test) : IAddresses
    {
        public event Action<Uri>? NotOpened;

        public void Open(Uri address)
        {
            if (test.HasPrograms)
                test.OpenedOutside.Add(address);
            else
                NotOpened?.Invoke(address);
        }
    }

    /// <summary>Deletes what all phones have stored, within the run: a process that is slow to end counts as a failure.</summary>
    public sealed class Disk : IDisposable
    {
        public void Dispose()
        {
            for (var tries = 1; Directory.Exists(Folders); tries++)
                try
                {
                    Directory.Delete(Folders, recursive: true);
                }
                // A picture of the last test may still be on its way to the disk.
                catch (IOException) when (tries < 100)
                {
                    Thread.Sleep(100);
                }
        }
    }
}
