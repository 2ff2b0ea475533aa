using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.Media;
using Avalonia.Platform;
using Avalonia.Styling;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Xunit;

namespace Ovra.Tests.Design;

/// <summary>A window with controls in it, and a hand that uses them.</summary>
sealed class Bench : IDisposable
{
    readonly Window window;
    readonly Still clock = new();

    public Bench(Control content, double width = 390, double height = 844, bool onInk = false)
    {
        TestApplication.BindingFaults.Found.Clear();
        Layers = new LayerHost { Children = { content } };
        Clock.SetProvider(Layers, clock);
        window = new Window
        {
            Width = width,
            Height = height,
            Content = Layers,
            RequestedThemeVariant = onInk ? ThemeVariant.Dark : ThemeVariant.Light,
        };
        window.Show();
        Settle();
    }

    public LayerHost Layers { get; }
    public IInputElement? Focused => window.FocusManager!.GetFocusedElement();

    /// <summary>Controls believe that so much time has passed.</summary>
    public void Wait(double seconds) => clock.Seconds += seconds;

    /// <summary>However long a busy machine takes, no time passes by itself.</summary>
    sealed class Still : TimeProvider
    {
        public double Seconds { get; set; }

        public override long GetTimestamp() => (long)(Seconds * TimestampFrequency);
    }

    public void Settle()
    {
        for (var i = 0; i < 3; i++)
        {
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        }
        Dispatcher.UIThread.RunJobs();
    }

    public Point Middle(Visual control) => control.TranslatePoint(new(control.Bounds.Width / 2, control.Bounds.Height / 2), window)!.Value;

    public void Tap(Visual control) => Tap(Middle(control));

    public void Tap(Point at)
    {
        window.MouseDown(at, MouseButton.Left);
        window.MouseUp(at, MouseButton.Left);
        Settle();
    }

    public void Drag(Point from, Vector by, bool letGo = true, bool flick = false)
    {
        window.MouseDown(from, MouseButton.Left);
        for (var i = 1; i <= 8; i++)
        {
            TestApplication.HandTime += 4;
            window.MouseMove(from + by * i / 8, RawInputModifiers.LeftMouseButton);
        }
        // A finger that rests before it leaves does not throw.
        if (!flick)
            TestApplication.HandTime += 65;
        if (letGo)
            LetGo(from + by);
        else
            Settle();
    }

    /// <summary>Lays another finger on a place. It moves and leaves by what comes back.</summary>
    public Finger Touch(Point at)
    {
        var finger = new Finger(this, window.TouchBegin(at));
        Settle();
        return finger;
    }

    public sealed class Finger(Bench bench, IHeadlessTouchPointer touch)
    {
        public void Move(Point to)
        {
            bench.window.TouchMove(touch, to);
            bench.Settle();
        }

        public void Lift(Point at)
        {
            bench.window.TouchEnd(touch, at);
            bench.Settle();
        }
    }

    public void LetGo(Point at)
    {
        window.MouseUp(at, MouseButton.Left);
        Settle();
    }

    public void Wheel(Point at, Vector by)
    {
        window.MouseWheel(at, by);
        Settle();
    }

    /// <summary>Two fingers on a trackpad: what they scroll comes in many small parts.</summary>
    /// <param name="by">In steps of a wheel.</param>
    public void Swipe(Point at, Vector by)
    {
        TestApplication.HandTime += 200;
        for (var part = 0; part < 10; part++)
        {
            TestApplication.HandTime += 8;
            Wheel(at, by / 10);
        }
    }

    public void Press(Key key, RawInputModifiers with = RawInputModifiers.None)
    {
        window.KeyPress(key, with, PhysicalKey.None, null);
        window.KeyRelease(key, with, PhysicalKey.None, null);
        Settle();
    }

    public void Hold(Key key, int repeats)
    {
        for (var i = 0; i <= repeats; i++)
            window.KeyPress(key, RawInputModifiers.None, PhysicalKey.None, null);
        window.KeyRelease(key, RawInputModifiers.None, PhysicalKey.None, null);
        Settle();
    }

    public void Write(string text)
    {
        window.KeyTextInput(text);
        Settle();
    }

    public T Find<T>(string? name = null)
        where T : Control =>
        window.GetVisualDescendants().OfType<T>().First(c => (name == null || c.Name == name) && c.IsEffectivelyVisible);

    /// <summary>The colour that is drawn at a place.</summary>
    public Color Pixel(int x, int y)
    {
        Settle();
        using var frame = window.CaptureRenderedFrame()!;
        using var pixels = frame.Lock();
        var bytes = BitConverter.GetBytes(Marshal.ReadInt32(pixels.Address, y * pixels.RowBytes + x * 4));
        return pixels.Format == PixelFormat.Rgba8888
            ? Color.FromRgb(bytes[0], bytes[1], bytes[2])
            : Color.FromRgb(bytes[2], bytes[1], bytes[0]);
    }

    public void Photograph(string path)
    {
        Settle();
        window.CaptureRenderedFrame()!.Save(path, new Avalonia.Media.Imaging.PngBitmapEncoderOptions());
    }

    public void Dispose()
    {
        window.Close();
        Assert.Empty(TestApplication.BindingFaults.Found);
    }
}
