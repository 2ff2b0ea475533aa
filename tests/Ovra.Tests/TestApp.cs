using System.Diagnostics;
using System.Net;
using System.Text.Json.Nodes;
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Rendering.Composition;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Microsoft.Extensions.Time.Testing;
using Ovra.Backend;
using Ovra.Design;
using Ovra.Design.Controls;
using Ovra.Desktop;
using Ovra.Engine;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests;

/// <summary>The whole app in a window, with an operator of its own. Time passes only while a test waits, in small steps, or when it is moved.</summary>
public sealed partial class TestApp : IAsyncDisposable
{
    public const string Prepaid = "91000001",
        Postpaid = "91000002",
        Hybrid = "91000003",
        Guest = "81000004";

    static readonly string Folders = Directory.CreateTempSubdirectory("ovra-tests-").FullName;
    static int phones;

    readonly string folder = Directory.CreateDirectory(Path.Combine(Folders, (++phones).ToString())).FullName;

    // At the end of all tests, since a picture of the last one may still be on its way to the disk.
    static TestApp() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(Folders, recursive: true);

    OvraApp? app;
    bool withPhone;
    Window? shown;
    Point finger;

    /// <summary>Requests that have no answer yet, pictures aside.</summary>
    int underWay;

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
        app = new OvraApp(device, new Settings(Json.Missing, Operator.Address), new Wire(this), Time);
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

    public async Task Open(string scene, object? opening = null)
    {
        App.Stage.Load(scene, opening);
        await Until(() => Scene == scene, $"the scene {scene}");
    }

    // ---- what a customer does

    /// <summary>Nobody taps what has only just come: what costs something would not take it.</summary>
    public void Tap(string id, double across = 0.5)
    {
        if (Find(id) is { } control && Pause(control) is var pause && pause > TimeSpan.Zero)
        {
            Draw();
            Time.Advance(pause);
        }
        TapAtOnce(id, across);
    }

    /// <summary>Where a control is, whatever lies over it.</summary>
    public void TapThrough(string id)
    {
        var control = Find(id)!;
        finger = control.TranslatePoint(new(control.Bounds.Width / 2, control.Bounds.Height / 2), window)!.Value;
        TapAgain(after: 0);
    }

    /// <summary>Where the last tap was, whatever is there now.</summary>
    public void TapAgain(double after)
    {
        Time.Advance(TimeSpan.FromSeconds(after));
        Draw();
        window.MouseDown(finger, MouseButton.Left);
        Settle();
        LetGo();
    }

    /// <summary>How long a control has to have stood still before it takes a tap.</summary>
    public static TimeSpan Pause(Control control) => control.GetSelfAndVisualAncestors().OfType<Control>().Max(Settled.GetAfter);

    public void TapAtOnce(string id, double across = 0.5)
    {
        Press(id, across);
        LetGo();
    }

    /// <summary>Lays a finger on a control and keeps it there.</summary>
    /// <param name="across">0 is its left edge, 1 its right one.</param>
    public void Press(string id, double across = 0.5)
    {
        var control = Find(id) ?? throw new InvalidOperationException($"There is no {id} to tap on {Scene}.");
        Draw();
        finger = control.TranslatePoint(new Point(control.Bounds.Width * across, control.Bounds.Height / 2), window)!.Value;
        if (!control.IsEffectivelyEnabled)
            throw new InvalidOperationException($"{id} is disabled.");
        if (window.InputHitTest(finger) is not Visual hit || hit != control && !control.IsVisualAncestorOf(hit))
            throw new InvalidOperationException(
                $"{id} cannot be tapped: {(window.InputHitTest(finger) as Control)?.GetType().Name} {(window.InputHitTest(finger) as Control)?.Name} lies over it at {finger}."
            );
        window.MouseDown(finger, MouseButton.Left);
        Settle();
    }

    /// <summary>Moves the finger that presses.</summary>
    public void Pull(double right, double down)
    {
        var from = finger;
        for (var i = 1; i <= 8; i++)
            window.MouseMove(finger = from + new Vector(right, down) * i / 8, RawInputModifiers.LeftMouseButton);
        Settle();
    }

    public void LetGo()
    {
        window.MouseUp(finger, MouseButton.Left);
        Settle();
    }

    public void Type(string id, string text)
    {
        var box = Find(id) as TextBox ?? throw new InvalidOperationException($"There is no text box {id} on {Scene}.");
        box.Focus();
        box.SelectAll();
        if (text == "")
            window.KeyPress(Key.Delete, RawInputModifiers.None, PhysicalKey.Delete, null);
        else
            window.KeyTextInput(text);
        Settle();
    }

    /// <summary>Types on, wherever the keyboard is.</summary>
    public void TypeOn(string text)
    {
        window.KeyTextInput(text);
        Settle();
    }

    /// <summary>On the birth-date panel that a form has opened, or opens now.</summary>
    public void ChooseBirthDate(int year, int month = 5, int day = 14)
    {
        if (!Shows("okBtn"))
            Tap("BirthDate");
        foreach (var (list, value) in ((string, int)[])[("dropdownYear", year), ("dropdownMonth", month), ("dropdownDay", day)])
            ((ComboBox)Find(list)!).SelectedItem = value.ToString();
        Tap("okBtn");
    }

    public void Resize(double width, double height)
    {
        window.Width = width;
        window.Height = height;
        Settle();
    }

    /// <summary>With the right mouse button.</summary>
    public void AskForMenu(string id)
    {
        var control = Find(id)!;
        var middle = control.TranslatePoint(new(control.Bounds.Width / 2, control.Bounds.Height / 2), window)!.Value;
        window.MouseDown(middle, MouseButton.Right);
        window.MouseUp(middle, MouseButton.Right);
        Settle();
    }

    /// <summary>Another window comes to the front, until this one is shown again.</summary>
    public void LookAway()
    {
        window.Hide();
        Settle();
    }

    public void LookBack()
    {
        window.Show();
        Settle();
    }

    public void PressBack() => Press(Key.Escape, PhysicalKey.Escape);

    public void PressEnter() => Press(Key.Enter, PhysicalKey.Enter);

    void Press(Key key, PhysicalKey physical)
    {
        window.KeyPress(key, RawInputModifiers.None, physical, null);
        window.KeyRelease(key, RawInputModifiers.None, physical, null);
        Settle();
    }

    // ---- what a customer sees

    /// <summary>A control that is shown, by its automation id or name.</summary>
    public Control? Find(string id) =>
        window
            .GetVisualDescendants()
            .OfType<Control>()
            .FirstOrDefault(c => (AutomationProperties.GetAutomationId(c) == id || c.Name == id) && c.IsEffectivelyVisible);

    public bool Shows(string id) => Find(id) != null;

    public string TextOf(string id) =>
        Find(id) switch
        {
            TextBox box => box.Text ?? "",
            TextBlock text => Words(text),
            { } other => string.Join(
                " ",
                other.GetVisualDescendants().OfType<TextBlock>().Where(t => t.IsEffectivelyVisible).Select(Words)
            ),
            null => "",
        };

    static string Words(TextBlock text) =>
        (text.Inlines is { Count: > 0 } parts ? parts.Text : text.Text)?.Replace(Amounts.NoBreak, ' ') ?? "";

    public Task Sees(string id, string text) =>
        Until(() => Says(TextOf(id), text), $"\"{text}\" in {id}", () => $"it says \"{TextOf(id)}\"");

    public Task Sees(string id) => Until(() => Shows(id), id);

    /// <summary>Figures count whole: "2,500 ALL" does not say "500".</summary>
    static bool Says(string shown, string text)
    {
        for (var at = shown.IndexOf(text, StringComparison.Ordinal); at >= 0; at = shown.IndexOf(text, at + 1, StringComparison.Ordinal))
            if (!IsCut(shown, at, -1) && !IsCut(shown, at + text.Length - 1, 1))
                return true;
        return false;
    }

    /// <summary>The figure that has a digit here goes on in this direction.</summary>
    static bool IsCut(string shown, int digit, int step)
    {
        char Sign(int steps) => shown.ElementAtOrDefault(digit + steps * step);
        return char.IsAsciiDigit(Sign(0)) && (char.IsAsciiDigit(Sign(1)) || Sign(1) is ',' or '.' && char.IsAsciiDigit(Sign(2)));
    }

    /// <summary>Waits for what the app does by itself; moves time in small steps so that its own waits pass.</summary>
    public async Task Until(Func<bool> condition, string what, Func<string>? instead = null)
    {
        var patience = Stopwatch.StartNew();
        for (var steps = 0; ; steps++)
        {
            Settle();
            if (condition())
                return;
            // A busy machine takes fewer steps in the same time, and the app's own waits pass by steps.
            if (patience.Elapsed > TimeSpan.FromSeconds(steps < 400 ? 90 : 10))
                Assert.Fail(
                    $"Waited in vain for {what} on {Scene}{(instead == null ? "" : ": " + instead())}.\n{string.Join('\n', App.Log.Lines.Where(l => !l.StartsWith("HttpCollections")).TakeLast(8))}\n{Refusals}"
                );
            await Task.Delay(2);
            Time.Advance(TimeSpan.FromMilliseconds(20));
        }
    }

    string Refusals =>
        string.Join(
            '\n',
            Operator
                .Received.Where(r => r.Answer.Status >= 400)
                .TakeLast(3)
                .Select(r => $"{r.Name} {r.Answer.Status}: {System.Text.Encoding.UTF8.GetString(r.Answer.Body)}")
        );

    internal void Settle()
    {
        Dispatcher.UIThread.RunJobs();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        Dispatcher.UIThread.RunJobs();
    }

    /// <summary>Taps find what has been drawn, and a frame still on its way holds back the one with the latest layout.</summary>
    void Draw()
    {
        Dispatcher.UIThread.RunJobs();
        var frame = ElementComposition.GetElementVisual(window)!.Compositor.RequestCompositionBatchCommitAsync();
        while (!frame.Rendered.IsCompleted)
            Settle();
    }

    /// <summary>The screen as a picture file, to look at.</summary>
    public void Photograph(string path)
    {
        Settle();
        window.CaptureRenderedFrame()!.Save(path, new Avalonia.Media.Imaging.PngBitmapEncoderOptions());
    }

    public ValueTask DisposeAsync()
    {
        App.End();
        window.Close();
        Assert.True(TestApplication.BindingFaults.Found.Count == 0, string.Join("\n", TestApplication.BindingFaults.Found));
        return ValueTask.CompletedTask;
    }

    /// <summary>The way to the operator, without a network in between.</summary>
    sealed class Wire(TestApp test) : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            if (request.RequestUri!.AbsolutePath.StartsWith("/pictures/"))
                return await Carry(request, cancel);
            Interlocked.Increment(ref test.underWay);
            try
            {
                return await Carry(request, cancel);
            }
            finally
            {
                Interlocked.Decrement(ref test.underWay);
            }
        }

        async Task<HttpResponseMessage> Carry(HttpRequestMessage request, CancellationToken cancel)
        {
            if (!test.IsOnline)
                throw new HttpRequestException(HttpRequestError.ConnectionError, "offline");
            var body = request.Content == null ? [] : await request.Content.ReadAsByteArrayAsync(cancel);
            // As they were written: parsing them would change their blanks.
            var headers = request
                .Headers.NonValidated.Concat(request.Content?.Headers.NonValidated ?? default)
                .ToDictionary(h => h.Key, h => h.Value.ToString(), StringComparer.OrdinalIgnoreCase);
            var call = Server.From(request.Method.Method, request.RequestUri!.PathAndQuery, headers, body);
            if (await test.Operator.Ask(call, cancel) is not { } answer)
            {
                await Task.Delay(Timeout.Infinite, cancel);
                throw new OperationCanceledException();
            }
            answer = await test.OnItsWay(call, answer);
            var response = new HttpResponseMessage((HttpStatusCode)answer.Status) { Content = new ByteArrayContent(answer.Body) };
            response.Content.Headers.TryAddWithoutValidation("Content-Type", answer.Type);
            response.Content.Headers.ContentLength = answer.Body.Length;
            foreach (var (name, value) in answer.Headers)
                response.Headers.TryAddWithoutValidation(name, value);
            return response;
        }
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
}
