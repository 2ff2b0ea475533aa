#!/usr/bin/env -S dotnet run
#:project ../src/Ovra/Ovra.csproj
#:package Avalonia.Headless
#:property AllowUnsafeBlocks=true

// Draws the local operator's pictures from the app's stickers. Usage: dotnet run tools/draw-pictures.cs [name-part ...]
using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Controls.Shapes;
using Avalonia.Headless;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using FluentIcons.Avalonia;
using FluentIcons.Common;
using Ovra.Design;
using Ovra.Design.Controls;

// What follows needs an application, so it is set up first, without a message loop, and the script
// simply runs on. With UseHeadlessDrawing off, Skia draws real pixels that can be captured.
AppBuilder.Configure<Application>().UseSkia().WithInterFont().UseHeadless(new() { UseHeadlessDrawing = false }).SetupWithoutStarting();
// Find looks in the application's resources, so the theme must be there before the first brush,
// font or sticker is asked for.
Application.Current!.Styles.Add(new OvraTheme());

var folder = System.IO.Path.Combine(Environment.CurrentDirectory, "src/Ovra.Operator/Pictures");
T Find<T>(string key) => (T)Application.Current!.FindResource(key)!;

// Shows the content in a headless window and saves what it rendered. The scale multiplies the
// pixels, not the layout: a tile of 157 x 98 at 2 becomes 314 x 196.
void Draw(string name, double width, double height, double scale, Control content)
{
    // No arguments means no filter. Otherwise any one part found in the name will do, with case
    // counting, so "tile" picks the home tiles.
    if (args.Length > 0 && !args.Any(name.Contains)) return;
    var window = new Window { Content = content, Width = width, Height = height, };
    window.SetRenderScaling(scale);
    window.Show();
    AvaloniaHeadlessPlatform.ForceRenderTimerTick();
    window.CaptureRenderedFrame()!.Save(System.IO.Path.Combine(folder, name + ".png"), new PngBitmapEncoderOptions());
    window.Close();
}

Sticker Art(string art, double size, double tilt = 0, double cut = 5) => new() { Art = Find<DrawingGroup>("S." + art), Size = size, Tilt = tilt, Cut = cut };

// A plain panel lays its children over one another in the order given, so the ring goes before the
// sticker.
Panel On(string ground, params Control[] content)
{
    var panel = new Panel { Background = Find<IBrush>(ground) };
    panel.Children.AddRange(content);
    return panel;
}

// The letter O, cropped, in a shade of its ground
Canvas Ring(string shade, double x, double y, double size, double opacity = 0.55) => new()
{
    Children = { new Ellipse { Width = size, Height = size, Stroke = Find<IBrush>(shade), StrokeThickness = size / 5.2, Opacity = opacity, [Canvas.LeftProperty] = x, [Canvas.TopProperty] = y } },
};

// Home tiles: 157 x 98
foreach (var (name, ground, art, size, tilt) in new (string, string, string, double, double)[]
{
    ("bundles", "Lilac300", "Sim", 92, -10), ("box", "Ink700", "Gift", 86, 7), ("stairs", "Mango", "Stairs", 90, -5), ("tickets", "Lime", "Ticket", 98, -10),
    ("rewards", "Ink700", "Coin", 84, -8), ("market", "Lilac300", "Bag", 90, 6), ("data", "Lime", "Bolt", 92, 8), ("games", "Mango", "Pad", 92, -7),
    ("flowers", "Lilac100", "Flower", 92, 8), ("birthday", "Cream", "Cake", 88, -5), ("student", "Lilac300", "Cap", 94, -6), ("roaming", "Lime", "Globe", 86, 6),
    ("friends", "Mango", "Chat", 88, -6), ("calls", "Lilac100", "Call", 86, 8), ("phones", "Ink700", "Phone", 94, -10),
})
    Draw("tile-" + name, 157, 98, 2, On(ground, Art(art, size, tilt)));

// Partners: logo, and a story in each language
foreach (var (name, ground, shade, art, al, en) in new (string, string, string, string, string, string)[]
{
    ("kafe-mali", "Mango", "MangoShade", "Coffee", "Kafja|e parë?|Falas.", "First|coffee?|Free."),
    ("kino-hena", "Lilac300", "Lilac200", "Popcorn", "Dy ulëse,|një çmim.", "Two seats,|one price."),
    ("pica-rrota", "Cream", "Mango", "Pizza", "Një fetë|nga ne.", "A slice|on us."),
    ("zeri", "Lime", "LimeShade", "Headphones", "Një muaj|muzikë.", "A month|of music."),
    ("libraria", "Lilac100", "Lilac200", "Book", "Sonte|lexojmë.", "Tonight|we read."),
})
{
    Draw("logo-" + name, 52, 52, 3, On(name == "kafe-mali" ? "Cream" : ground, Art(art, 34, cut: 0)));
    foreach (var (language, words) in new[] { ("al", al), ("en", en) })
    {
        var text = new TextBlock { FontFamily = Find<FontFamily>("FontDisplay"), FontWeight = (FontWeight)900, FontSize = 74, LineHeight = 74, Foreground = Find<IBrush>("Ink900"), Margin = new(22, 22, 0, 0), Inlines = [] };
        // A bar in the words starts a new line: "First|coffee?|Free." becomes three runs, each
        // followed by a break.
        foreach (var line in words.Split('|')) text.Inlines.AddRange([new Run(line), new LineBreak()]);
        var sticker = Art(art, 320, -10, 3.5);
        (sticker.VerticalAlignment, sticker.Margin) = (VerticalAlignment.Bottom, new(0, 0, 0, 36));
        // Ten files in all, such as story-zeri-en, at 490 x 870 pixels. The ring spans -65 to 455,
        // so both sides of the picture crop it.
        Draw($"story-{name}-{language}", 392, 696, 1.25, On(ground, Ring(shade, -65, 232, 520), text, sticker));
    }
}

// Faces to choose from, and the profile pictures of the ready-made customers
foreach (var face in new[] { "Ana", "Beni", "Era", "Gent", "Lule", "Dori" }) Draw("avatar-" + face.ToLowerInvariant(), 100, 100, 2, Art(face, 100, cut: 0));
foreach (var (name, face) in new[] { ("ana", "Ana"), ("bora", "Lule"), ("dritan", "Gent"), ("elira", "Era") }) Draw("profile-" + name, 100, 100, 4, Art(face, 100, cut: 0));

// Bubbles, and the pictures of the panels they open: 350 x 152
foreach (var (name, art) in new[] { ("heart", "Heart"), ("bolt", "Bolt"), ("chat", "Chat"), ("star", "Star"), ("music", "Headphones"), ("globe", "Globe"), ("phone", "Phone") }) Draw("bubble-" + name, 52, 52, 3, On("Ink800", Art(art, 36, cut: 0)));
foreach (var (name, ground, shade, art) in new[] { ("turbo", "Ink700", "Ink800", "Bolt"), ("survey", "Ink700", "Ink800", "Chat"), ("music", "Mango", "MangoShade", "Headphones"), ("games", "Lime", "LimeShade", "Pad"), ("abroad", "Lime", "LimeShade", "Globe") })
{
    var sticker = Art(art, 128, 8);
    (sticker.HorizontalAlignment, sticker.Margin) = (HorizontalAlignment.Right, new(0, 0, 14, 0));
    // The ring runs from 170 to 420 and from -50 to 200, so the right, upper and lower edges crop
    // it.
    Draw("panel-" + name, 350, 152, 2, On(ground, Ring(shade, 170, -50, 250), sticker));
}

// The newcomers' tour: 390 x 844, of which a sheet covers the lowest third
T At<T>(double x, double y, T control) where T : Control
{
    (control[Canvas.LeftProperty], control[Canvas.TopProperty]) = (x, y);
    // Handing back the same control, in its own type, lets the table below place things inline.
    // Only a Canvas as parent heeds the two properties.
    return control;
}
// The radius is the whole size, more than half the side, so the white border becomes a circle
// around the avatar.
Border Face(string art, double size) => new() { Background = Find<IBrush>("White"), CornerRadius = new(size), Padding = new(6), Child = new Avatar { Art = Find<DrawingGroup>("S." + art), Size = size } };
// Three of these, 130 wide, fill the 390. At 500 high even the one starting at 352 ends at 852,
// below the picture's 844, so no foot shows.
Border Block() => new() { Width = 130, Height = 500, Background = Find<IBrush>("Ink700") };
// Eight wider than a block, so it stands out by 4 on each side; a radius of half the height rounds
// the ends.
Border Step(string colour) => new() { Width = 138, Height = 28, CornerRadius = new(14), Background = Find<IBrush>(colour) };
// Places are upper left corners, and later things cover earlier ones: blocks, then steps, then the
// figure on them.
foreach (var (name, things) in new (string, Control[])[]
{
    ("line", [At(24, 118, Art("Globe", 104, -8)), At(262, 96, Art("Bolt", 112, 12)), At(72, 176, Art("Sim", 236, -10, 4)), At(222, 366, Art("Ovi", 150, 8, 4)), At(28, 408, Art("Chat", 110, -8))]),
    ("stairs", [At(0, 500, Block()), At(130, 426, Block()), At(260, 352, Block()), At(-4, 486, Step("Lilac200")), At(126, 412, Step("Lime")), At(256, 338, Step("Lilac200")),
        At(88, 150, Art("Ovi", 196, 0, 4)), At(14, 376, Art("Coin", 96, -8)), At(278, 212, Art("Coin", 104, 10))]),
    ("market", [At(16, 104, Art("Headphones", 128, -12)), At(276, 116, Art("Coin", 96, 12)), At(80, 186, Art("Shop", 232, 4, 4)), At(30, 412, Art("Phone", 120, -10)), At(238, 404, Art("Ticket", 130, -24))]),
    ("friends", [At(30, 110, Face("Beni", 108)), At(232, 92, Face("Era", 120)), At(92, 206, Art("Gift", 206, -6, 4)), At(22, 418, Face("Gent", 116)), At(254, 424, Face("Lule", 104))]),
})
{
    // On gives a plain panel, which would ignore the places, so the things get a canvas between.
    var canvas = new Canvas();
    canvas.Children.AddRange(things);
    Draw("tutorial-" + name, 390, 844, 2, On("Ink900", Ring("Ink800", -55, 20, 500, 0.5), canvas));
}
// Small buttons of the menus
foreach (var (name, symbol) in new[]
{
    ("bundles", Symbol.Sim), ("top-up", Symbol.Wallet), ("rewards", Symbol.Gift), ("bills", Symbol.Receipt), ("games", Symbol.Games), ("market", Symbol.BuildingShop),
    ("events", Symbol.TicketDiagonal), ("invite", Symbol.People), ("help", Symbol.QuestionCircle), ("settings", Symbol.Settings), ("home", Symbol.Home), ("tutorial", Symbol.Lightbulb),
})
    Draw("menu-" + name, 60, 60, 2, On("Lilac100", new SymbolIcon { Symbol = symbol, FontSize = 28, Foreground = Find<IBrush>("Ink900"), HorizontalAlignment = HorizontalAlignment.Center, VerticalAlignment = VerticalAlignment.Center }));

// The middle of the home screen's bottom bar, cut out
var ovi = Art("Ovi", 240, cut: 6);
// This control is never in a window, so layout has to be run by hand before it can be rendered.
ovi.Measure(Size.Infinity);
ovi.Arrange(new Rect(0, 0, 258, 276));
var cutOut = new RenderTargetBitmap(new PixelSize(258, 276));
cutOut.Render(ovi);
cutOut.Save(System.IO.Path.Combine(folder, "ovi.png"), new PngBitmapEncoderOptions());

// ---- Short films for the partners' stories: these need ffmpeg

void Film(string name, double seconds, string tune, Func<double, Panel> at)
{
    // The ending counts as part of the name: "webm" picks the films alone, while "story-zeri"
    // picks the film and both still stories.
    if (args.Length > 0 && !args.Any((name + ".webm").Contains)) return;
    const int frames = 30;
    var file = System.IO.Path.Combine(folder, name + ".webm");
    // ffmpeg gets two inputs: raw frames through standard input, and a tune it computes itself for
    // the same number of seconds. Options before an -i belong to that input. The sound fades over
    // the last 0.4 seconds, from 5.6 in a film of 6.
    using var ffmpeg = Process.Start(new ProcessStartInfo("ffmpeg", [
        "-y", "-loglevel", "error", "-f", "rawvideo", "-pix_fmt", "rgba", "-s", "468x834", "-r", $"{frames}", "-i", "-",
        "-f", "lavfi", "-i", $"aevalsrc={tune}:s=48000:d={seconds}", "-af", $"afade=out:st={seconds - 0.4}:d=0.4",
        "-c:v", "libvpx", "-b:v", "350k", "-crf", "18", "-pix_fmt", "yuv420p", "-deadline", "good", "-cpu-used", "2", "-threads", "4", "-auto-alt-ref", "1", "-lag-in-frames", "16",
        "-c:a", "libopus", "-b:a", "40k", file]) { RedirectStandardInput = true })!;
    // 390 x 695 at 1.2 is 468 x 834, the size that ffmpeg is told and that the buffer, the copied
    // rectangle and the row length use. Change them together, or ffmpeg cuts the stream into
    // frames at the wrong places.
    var window = new Window { Width = 390, Height = 695 };
    window.SetRenderScaling(1.2);
    window.Show();
    var pixels = new byte[468 * 834 * 4];
    // Six seconds make 180 frames, the last at t = 179 / 30 = 5.97.
    for (var frame = 0; frame < seconds * frames; frame++)
    {
        window.Content = at((double)frame / frames);
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        using var picture = window.CaptureRenderedFrame()!;
        // The array is pinned so that it can't move while the copy writes through its address. One
        // array serves for all frames, as each is written out before the next is copied.
        unsafe { fixed (byte* first = pixels) picture.CopyPixels(new PixelRect(0, 0, 468, 834), (nint)first, pixels.Length, 468 * 4); }
        ffmpeg.StandardInput.BaseStream.Write(pixels);
    }
    window.Close();
    // Ends the video stream; ffmpeg reads until then, so waiting first would hang.
    ffmpeg.StandardInput.Close();
    ffmpeg.WaitForExit();
}

// With its middle at x and y
Canvas At(Control control, double x, double y)
{
    control.Measure(Size.Infinity);
    (control[Canvas.LeftProperty], control[Canvas.TopProperty]) = (x - control.DesiredSize.Width / 2, y - control.DesiredSize.Height / 2);
    return new Canvas { Children = { control } };
}

Ellipse Ball(double size, string colour, double line = 0) => new() { Width = size, Height = size, Fill = Find<IBrush>(colour), Stroke = Find<IBrush>("Ink900"), StrokeThickness = line };

// Falls in, bounces twice and stands: 1 above, 0 there
static double Drop(double t) => t < 0 ? 1 : t < 0.4 ? 1 - t * t / 0.16 : t < 0.8 ? 0.12 - 3 * Math.Pow(t - 0.6, 2) : t < 1 ? 0.03 - 3 * Math.Pow(t - 0.9, 2) : 0;

const string Steps = "(mod(floor(t*4)\\,8))";
// Raises the root by twelfths of an octave and lets each note die away within its quarter second:
// root 196 with step 12 gives 392 Hz.
string Melody(double root, string steps) => $"0.12*sin(2*PI*t*{root}*pow(2\\,({steps})/12))*exp(-6*mod(t\\,0.25))";
const string Drum = "0.35*sin(2*PI*(9*(1-exp(-18*mod(t\\,0.5)))+48*mod(t\\,0.5)))*exp(-9*mod(t\\,0.5))";

// A cup lands, and hearts rise from it
Film("story-kafe-mali", 6, $"{Drum}+{Melody(262, $"4*mod({Steps}\\,3)+3*gt({Steps}\\,4)")}", t =>
{
    var scene = On("Mango", Ring("MangoShade", -65 - 12 * Math.Sin(t * 3), 190 - 12 * Math.Sin(t * 3), 520 + 24 * Math.Sin(t * 3)));
    for (var i = 0; i < 9; i++)
    {
        var age = t - 1.1 - i * 0.5;
        // Hearts fan out during their first second: heart 0 goes 100 to the left, heart 1 goes 33
        // to the left, heart 2 goes 34 to the right.
        if (age is > 0 and < 2.4) scene.Children.Add(At(Art("Heart", 46 + i % 3 * 18, 12 * Math.Sin(age * 4 + i)), 195 + (i * 67 % 200 - 100) * Math.Min(1, age) + 14 * Math.Sin(age * 3 + i), 330 - age * 190));
    }
    // Added last, so the hearts come out from behind it. Drop takes the cup from -220, above the
    // picture, to 480; its bounces of 0.12 and 0.03 are 84 and 21 high. The sway starts after t =
    // 1, when the cup has come to rest.
    scene.Children.Add(At(Art("Coffee", 310, 6 * Math.Sin(t * 3) * Math.Min(1, Math.Max(0, t - 1)), 3.5), 195, 480 - Drop(t) * 700));
    return scene;
});

// The moon rises over a bucket of popcorn that boils over
Film("story-kino-hena", 6, $"{Melody(196, $"7*mod({Steps}\\,2)+5*gt({Steps}\\,3)")}+{Melody(98, "0")}", t =>
{
    var rise = 1 - Math.Exp(-1.4 * t);
    var scene = On("Ink800", At(Ball(250, "Cream"), 195, 520 - 330 * rise), At(Ball(250, "Ink800"), 195 + 20 + 70 * rise, 520 - 350 * rise));
    foreach (var (x, y, size) in new[] { (60, 110, 44), (330, 300, 36), (90, 330, 30), (340, 70, 30) })
        scene.Children.Add(At(Art("Star", size * Math.Min(1, Math.Max(0.01, t * 2 - y / 150.0)), 10 * Math.Sin(t * 2 + x), 0), x, y));
    for (var i = 0; i < 26; i++)
    {
        // Each kernel flies again after 2.2 seconds. Before its first start the remainder is
        // negative, which the test on t keeps out.
        var age = (t - 0.6 - i * 0.17) % 2.2;
        // A throw: the speed lifts the kernel and 800 times the age squared pulls it down. Kernel
        // 0 peaks near 310 at age 0.39. Even the fastest, kernel 4 at 1008, is at 718 by age 1.5,
        // below the bottom edge at 695, so none vanishes in sight.
        if (t > 0.6 + i * 0.17 && age < 1.5) scene.Children.Add(At(Ball(26 + i % 3 * 7, i % 4 == 0 ? "Lime" : "White", 4), 195 + (i * 53 % 260 - 130) * age * 1.5, 430 - (620 + i * 97 % 400) * age + 800 * age * age));
    }
    scene.Children.Add(At(Art("Popcorn", 300, 2.5 * Math.Sin(t * 18) * Math.Min(1, t), 3.5), 195, 540));
    return scene;
});

// Headphones nod to the beat in front of an equaliser
Film("story-zeri", 6, $"{Drum}+{Melody(220, $"3*mod({Steps}\\,4)-5*gt({Steps}\\,5)")}", t =>
{
    var beat = Math.Exp(-5 * (t % 0.5));
    var scene = On("Lime", Ring("LimeShade", -65 - 20 * beat, 87 - 20 * beat, 520 + 40 * beat));
    for (var i = 0; i < 9; i++)
    {
        // Between 70 and 240: the bars swing at four different rates, and just before a beat the
        // swing is down to about half.
        var height = 70 + 170 * Math.Abs(Math.Sin(t * (2.1 + i % 4 * 0.7) + i * 1.3)) * (0.45 + 0.55 * beat);
        // Nine bars 39.5 apart reach from 21 to 369, leaving 21 free on either side of the 390.
        // The parent is a plain panel, so margins place them.
        scene.Children.Add(new Border { Width = 32, Height = height, CornerRadius = new(12), Background = Find<IBrush>(i % 3 == 1 ? "Mango" : "Ink900"), HorizontalAlignment = HorizontalAlignment.Left, VerticalAlignment = VerticalAlignment.Bottom, Margin = new(21 + i * 39.5, 0, 0, 30) });
    }
    // One full nod a second, that is two beats, between -16 and 0 degrees.
    scene.Children.Add(At(Art("Headphones", 290 + 16 * beat, -8 + 8 * Math.Sin(t * 2 * Math.PI), 3.5), 195, 250 + 14 * beat));
    return scene;
});
