/*
 * Puts a product card and a favourite heart on a test bench and taps them. A tap on the card swaps
 * name and info for description and validity, and the next one swaps them back.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Home.Tiles;
using Ovra.Marketplace.Products;
using Ovra.Tests.Design;
using Xunit;

namespace Ovra.Tests.Home;

public class CardTests
{
    [AvaloniaFact]
    public void Cards_answer_a_tap()
    {
        var card = new swichInfo
        {
            Title = "Weekly 5 GB",
            Info = "For films",
            Description = "5 GB to use at any time",
            Validity = "7 days",
            Width = 170,
        };
        var heart = new addToFav();
        using var bench = new Bench(
            new StackPanel
            {
                Margin = new(20),
                Spacing = 20,
                Children = { card, heart },
            }
        );
        // Looks at visibility through all parents, since the card keeps both sides in the tree and
        // hides one.
        bool Shows(string name) => bench.Layers.GetVisualDescendants().Any(v => v.Name == name && v.IsEffectivelyVisible);

        Assert.True(Shows("nameText") && Shows("infoText") && !Shows("descriptionText") && !Shows("validityTimeContainer"));
        bench.Tap(card);
        Assert.True(!Shows("nameText") && Shows("descriptionText") && Shows("validityTimeContainer"));
        bench.Tap(card);
        Assert.True(Shows("nameText"));

        Assert.False(Shows("favIconeActive"));
        bench.Tap(heart);
        // The second tap must not take the mark away again: the heart is still active after both.
        bench.Tap(heart);
        Assert.True(Shows("favIconeActive") && Shows("addedToFav"));
    }
}
