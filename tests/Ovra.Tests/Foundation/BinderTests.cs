/*
 * Tests four helpers that turn stored or delivered data into something usable: text controls bound
 * to a table of pages, a gradient read from Base64, key-based storage on the device, and the
 * packed localization table. The first and third run in a signed-in test app, because they need
 * its texts, scenes or device, while the other two call the helper directly. Broken or missing
 * input is part of the checks, as it must give a plain answer instead of an exception.
 */
using System.Text;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Media;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Storage;
using Ovra.Foundation.Texts;
using Xunit;

namespace Ovra.Tests.Foundation;

public class BinderTests
{
    [AvaloniaFact]
    public async Task A_view_names_its_texts_and_their_links_lead_on()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Texts.Take(
            """{"pages":[{"page":"help","items":[{"key":"title","value":"Need help?"},{"key":"more","value":"<link=\"ovra://Settings\">Ask us in the settings</link>"}]}]}"""
        );
        // key picks the page and subkey the item on it, so the texts must be taken in before the
        // scene opens. Left alignment keeps the link control no wider than its text, leaving no
        // blank space for the tap to land on.
        app.App.Scenes.Add(
            "Help",
            _ => new StackPanel
            {
                Children =
                {
                    new KNSplashMngr
                    {
                        Name = "Title",
                        key = "help",
                        subkey = "title",
                    },
                    new KNTmpSplashMngr
                    {
                        Name = "More",
                        key = "help",
                        subkey = "more",
                        HorizontalAlignment = Avalonia.Layout.HorizontalAlignment.Left,
                    },
                },
            }
        );

        await app.Open("Help");
        await app.Sees("Title", "Need help?");
        app.Tap("More");

        await app.Until(() => app.Scene == "Settings", "the settings");
    }

    /// <summary>
    /// Colours and alphas have stops of their own, which are merged. At 0.5 the colour is halfway
    /// from red to blue, 127.5 cut to 127, and the alpha is already 0; it stays 0 up to the end. An
    /// angle of 90 runs from bottom to top, since Y grows downwards, and rounding removes the noise
    /// of the trigonometry.
    /// </summary>
    [AvaloniaFact]
    public void A_gradient_runs_through_its_colours_in_its_direction()
    {
        var brush = KNGradientMngr.LoadGradientFromBase64(
            Convert.ToBase64String(
                Encoding.UTF8.GetBytes(
                    """{"colors":[{"color":"#ff0000","position":0},{"color":"blue","position":1}],"alphas":[{"alpha":1,"position":0},{"alpha":0,"position":0.5}],"angle":90}"""
                )
            )
        )!;

        Assert.Equal(
            [(0, Colors.Red), (0.5, Color.FromArgb(0, 127, 0, 127)), (1, Color.FromArgb(0, 0, 0, 255))],
            brush.GradientStops.Select(s => (s.Offset, s.Color))
        );
        Assert.Equal(
            (0.5, 1, 0.5, 0),
            (
                Math.Round(brush.StartPoint.Point.X, 6),
                Math.Round(brush.StartPoint.Point.Y, 6),
                Math.Round(brush.EndPoint.Point.X, 6),
                Math.Round(brush.EndPoint.Point.Y, 6)
            )
        );
        Assert.Null(KNGradientMngr.LoadGradientFromBase64("no gradient"));
    }

    /// <summary>
    /// The value holds an equals sign, which must survive being stored. Saving "run2" must not
    /// disturb "run", though one name begins with the other, and an unknown name gives a value that
    /// does not exist.
    /// </summary>
    [AvaloniaFact]
    public async Task Stored_data_keeps_its_signs_and_the_latest_save_counts()
    {
        await using var app = await TestApp.SignedIn();
        var storage = new DataStorage(app.App.Device);

        storage.SaveData("run", Json.Object(("best", "1")));
        storage.SaveData("run", Json.Object(("best", "a=b")));
        storage.SaveData("run2", Json.Object());

        Assert.Equal("a=b", storage.LoadData("run")["best"].Text);
        Assert.False(storage.LoadData("other").Exists);
    }

    /// <summary>
    /// Reading stops at the repeated key: "a" keeps its first value, and "c", which comes after it,
    /// is never taken in and gives the fallback text.
    /// </summary>
    [Fact]
    public void A_packed_table_with_a_key_twice_is_not_ready()
    {
        var table = new LocalizationManager(new DebugLog(t => t));
        table.Take(Json.Read("""{"items":[{"key":"a","value":"A"},{"key":"a","value":"B"},{"key":"c","value":"C"}]}"""));

        Assert.False(table.GetIsReady());
        Assert.Equal("A", table.GetLocalizedValue("a"));
        Assert.Equal("Localized text not found", table.GetLocalizedValue("c"));
    }
}
