#!/usr/bin/env -S dotnet run
#:project ../src/Ovra/Ovra.csproj
#:package Avalonia.Headless

// Draws the local operator's pictures from the app's stickers. Usage: dotnet run tools/draw-pictures.cs [name-part ...]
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

AppBuilder.Configure<Application>().UseSkia().WithInterFont().UseHeadless(new() { UseHeadlessDrawing = false }).SetupWithoutStarting();
Application.Current!.Styles.Add(new OvraTheme());

var folder = System.IO.Path.Combine(Environment.CurrentDirectory, "src/Ovra.Operator/Pictures");
T Find<T>(string key) => (T)Application.Current!.FindResource(key)!;

void Draw(string name, double width, double height, double scale, Control content)
{
    if (args.Length > 0 && !args.Any(name.Contains)) return;
    var window = new Window { Content = content, Width = width, Height = height, };
    window.SetRenderScaling(scale);
    window.Show();
    AvaloniaHeadlessPlatform.ForceRenderTimerTick();
    window.CaptureRenderedFrame()!.Save(System.IO.Path.Combine(folder, name + ".png"), new PngBitmapEncoderOptions());
    window.Close();
}

Sticker Art(string art, double size, double tilt = 0, double cut = 5) => new() { Art = Find<DrawingGroup>("S." + art), Size = size, Tilt = tilt, Cut = cut };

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
        foreach (var line in words.Split('|')) text.Inlines.AddRange([new Run(line), new LineBreak()]);
        var sticker = Art(art, 320, -10, 3.5);
        (sticker.VerticalAlignment, sticker.Margin) = (VerticalAlignment.Bottom, new(0, 0, 0, 36));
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
    Draw("panel-" + name, 350, 152, 2, On(ground, Ring(shade, 170, -50, 250), sticker));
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
ovi.Measure(Size.Infinity);
ovi.Arrange(new Rect(0, 0, 258, 276));
var cutOut = new RenderTargetBitmap(new PixelSize(258, 276));
cutOut.Render(ovi);
cutOut.Save(System.IO.Path.Combine(folder, "ovi.png"), new PngBitmapEncoderOptions());
