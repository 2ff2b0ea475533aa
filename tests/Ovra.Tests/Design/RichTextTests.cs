/*
 * Feeds one marked-up text to RichText and checks both its look and its links. Taps, a drag and
 * keys go through the bench, and a handler on the bench's layers collects the link targets that
 * bubble up.
 */
using Avalonia;
using Avalonia.Controls.Documents;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Xunit;

namespace Ovra.Tests.Design;

public class RichTextTests
{
    [AvaloniaFact]
    public void Marks_become_a_look_and_links_tell_where_they_lead()
    {
        // Unknown tags and a lone < have to survive as text, while br becomes a line break.
        var text = new RichText
        {
            Classes = { "body" },
            Margin = new(20),
            Markup =
                "Saldo <size=80%>tani</size> <b>950 <color=#C4124F>ALL</color></b>, 1 < 2 <x>.<br>Lexo <link=\"ovra://support\">ndihmën <b>tonë</b></link> ose <a href='ovra://reward'>dhuratat</a>",
        };
        using var bench = new Bench(new Scroll { Content = text });
        var targets = new List<string>();
        bench.Layers.AddHandler(RichText.LinkTappedEvent, (_, e) => targets.Add(e.Target));

        Assert.Equal("Saldo tani 950 ALL, 1 < 2 <x>.\nLexo ndihmën tonë ose dhuratat", text.Inlines!.Text);
        // Keyed by text, so two runs with equal text would throw here.
        var runs = text.Inlines.OfType<Run>().ToDictionary(r => r.Text!);
        Assert.Equal((12, FontWeight.Bold, FontWeight.Bold), (runs["tani"].FontSize, runs["950 "].FontWeight, runs["ALL"].FontWeight));

        Point On(string word) =>
            text.TranslatePoint(text.TextLayout.HitTestTextRange(text.Inlines.Text!.IndexOf(word), 2).First().Center, bench.Layers)!.Value;
        bench.Tap(On("Saldo"));
        bench.Tap(On("tonë"));
        // A drag that begins on a link scrolls and must not follow it.
        bench.Drag(On("dhuratat"), new(0, -60));
        Assert.Equal(["ovra://support"], targets);
        text.Focus();
        bench.Press(Key.Right);
        bench.Press(Key.Enter);
        Assert.Equal("ovra://reward", targets[^1]);
    }
}
