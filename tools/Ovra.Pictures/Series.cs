/*
 * Turns controls into files: stills through Draw, stills with a transparent ground through CutOut,
 * and films with sound through Film. A subclass builds its content in DrawAll from the helpers
 * here, which take brushes and stickers from the application's resources, so the theme must be
 * loaded first. The three savers skip names that the command line doesn't ask for. Program finds
 * the subclasses by reflection and creates them without arguments, so a new one needs no
 * registration but must have a parameterless constructor.
 */
using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Shapes;
using Avalonia.Headless;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Ovra.Design.Controls;

namespace Ovra.Pictures;

/// <summary>The pictures of one feature, and what they are drawn with.</summary>
abstract class Series
{
    /// <summary>
    /// Relative to the working directory, so the tool has to be started at the root.
    /// </summary>
    const string Folder = "src/Ovra.Operator/Pictures";

    public abstract void DrawAll();

    /// <summary>
    /// The first command-line entry is the program itself and is cut off. With no parts left
    /// everything is wanted; otherwise one part found anywhere in the name is enough, with case
    /// counting: "tile" takes tile-planets and tile-quiz.
    /// </summary>
    static bool IsWanted(string name) =>
        Environment.GetCommandLineArgs()[1..] is var parts && (parts.Length == 0 || parts.Any(name.Contains));

    protected static T Find<T>(string key) => (T)Application.Current!.FindResource(key)!;

    /// <summary>
    /// The caller has built the content before the name is checked, so a skipped picture saves the
    /// rendering, not the building. The file measures width and height times scale: 52 at 3 gives
    /// 156 pixels.
    /// </summary>
    protected static void Draw(string name, double width, double height, double scale, Control content)
    {
        if (!IsWanted(name))
            return;
        var window = new Window
        {
            Content = content,
            Width = width,
            Height = height,
        };
        window.SetRenderScaling(scale);
        window.Show();
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        window.CaptureRenderedFrame()!.Save(System.IO.Path.Combine(Folder, name + ".png"), new PngBitmapEncoderOptions());
        window.Close();
    }

    protected static Sticker Art(string art, double size, double tilt = 0, double cut = 5) =>
        new()
        {
            Art = Find<DrawingGroup>("S." + art),
            Size = size,
            Tilt = tilt,
            Cut = cut,
        };

    /// <summary>
    /// The panel has no size of its own and fills the window; its children overlap, later ones in
    /// front.
    /// </summary>
    protected static Panel On(string ground, params Control[] content)
    {
        var panel = new Panel { Background = Find<IBrush>(ground) };
        panel.Children.AddRange(content);
        return panel;
    }

    // The letter O, cropped, in a shade of its ground
    protected static Canvas Ring(string shade, double x, double y, double size, double opacity = 0.55) =>
        new()
        {
            Children =
            {
                new Ellipse
                {
                    // The ring's place is the corner of its square, so its middle lies half a size
                    // further on. The line keeps in proportion: a size of 520 gives 100.
                    Width = size,
                    Height = size,
                    Stroke = Find<IBrush>(shade),
                    StrokeThickness = size / 5.2,
                    Opacity = opacity,
                    [Canvas.LeftProperty] = x,
                    [Canvas.TopProperty] = y,
                },
            },
        };

    protected static T At<T>(double x, double y, T control)
        where T : Control
    {
        (control[Canvas.LeftProperty], control[Canvas.TopProperty]) = (x, y);
        return control;
    }

    // With its middle at x and y
    protected static Canvas At(Control control, double x, double y)
    {
        // DesiredSize is empty until the control is measured; without this the corner, not the
        // middle, would land on x and y.
        control.Measure(Size.Infinity);
        (control[Canvas.LeftProperty], control[Canvas.TopProperty]) = (
            x - control.DesiredSize.Width / 2,
            y - control.DesiredSize.Height / 2
        );
        return new Canvas { Children = { control } };
    }

    /// <summary>Needs ffmpeg.</summary>
    protected static void Film(string name, double seconds, string tune, Func<double, Panel> at)
    {
        if (!IsWanted(name + ".webm"))
            return;
        const int frames = 30;
        var file = System.IO.Path.Combine(Folder, name + ".webm");
        using var ffmpeg = Process.Start(
            new ProcessStartInfo(
                "ffmpeg",
                [
                    "-y",
                    "-loglevel",
                    "error",
                    "-f",
                    "rawvideo",
                    "-pix_fmt",
                    "rgba",
                    "-s",
                    "468x834",
                    "-r",
                    $"{frames}",
                    "-i",
                    "-",
                    "-f",
                    "lavfi",
                    "-i",
                    $"aevalsrc={tune}:s=48000:d={seconds}",
                    "-af",
                    $"afade=out:st={seconds - 0.4}:d=0.4",
                    "-c:v",
                    "libvpx",
                    "-b:v",
                    "350k",
                    "-crf",
                    "18",
                    "-pix_fmt",
                    "yuv420p",
                    "-deadline",
                    "good",
                    "-cpu-used",
                    "2",
                    "-threads",
                    "4",
                    "-auto-alt-ref",
                    "1",
                    "-lag-in-frames",
                    "16",
                    "-c:a",
                    "libopus",
                    "-b:a",
                    "40k",
                    file,
                ]
            )
            {
                RedirectStandardInput = true,
            }
        )!;
        var window = new Window { Width = 390, Height = 695 };
        window.SetRenderScaling(1.2);
        window.Show();
        var pixels = new byte[468 * 834 * 4];
        for (var frame = 0; frame < seconds * frames; frame++)
        {
            window.Content = at((double)frame / frames);
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            using var picture = window.CaptureRenderedFrame()!;
            unsafe
            {
                fixed (byte* first = pixels)
                    picture.CopyPixels(new PixelRect(0, 0, 468, 834), (nint)first, pixels.Length, 468 * 4);
            }
            ffmpeg.StandardInput.BaseStream.Write(pixels);
        }
        window.Close();
        // End of input is how ffmpeg learns that the video is over, so this must come before the
        // wait.
        ffmpeg.StandardInput.Close();
        ffmpeg.WaitForExit();
    }

    /// <summary>Without a ground.</summary>
    protected static void CutOut(string name, int width, int height, Control content)
    {
        if (!IsWanted(name))
            return;
        // No window lays this control out, so it is measured and arranged here. What it leaves
        // unpainted stays transparent in the bitmap.
        content.Measure(Size.Infinity);
        content.Arrange(new Rect(0, 0, width, height));
        using var picture = new RenderTargetBitmap(new PixelSize(width, height));
        picture.Render(content);
        picture.Save(System.IO.Path.Combine(Folder, name + ".png"), new PngBitmapEncoderOptions());
    }
}
