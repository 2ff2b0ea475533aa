/*
 * Draws the pictures around the home screen: tiles, partners' logos and stories, faces, bubbles
 * with their panels, the newcomers' tour and the small menu buttons. Most groups are tables whose
 * rows pass through one composition, with a prefix before the row's name. Stories and panels add
 * text over the ground, the tour places its things on a canvas, and the menu buttons show icon
 * symbols instead of stickers. The last picture is cut out and gets no ground.
 */
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Layout;
using Avalonia.Media;
using FluentIcons.Avalonia;
using FluentIcons.Common;
using Ovra.Design.Controls;

namespace Ovra.Pictures;

sealed class HomePictures : Series
{
    /// <summary>
    /// Groups reuse short names, and only the prefix keeps their pictures apart: "market" is a
    /// tile, a page of the tour and a menu button. Within a group a name must therefore occur once.
    /// </summary>
    public override void DrawAll()
    {
        // Home tiles: 157 x 98
        foreach (
            var (name, ground, art, size, tilt) in new (string, string, string, double, double)[]
            {
                ("bundles", "Lilac300", "Sim", 82, -10),
                ("box", "Ink700", "Gift", 86, 7),
                ("stairs", "Mango", "Stairs", 90, -5),
                ("tickets", "Lime", "Ticket", 98, -10),
                ("rewards", "Ink700", "Coin", 84, -8),
                ("market", "Lilac300", "Bag", 90, 6),
                ("data", "Lime", "Bolt", 92, 8),
                ("draw", "Mango", "Ticket", 98, 8),
                ("donate", "Lilac300", "Heart", 84, -8),
                ("tasks", "Lime", "Coin", 84, 10),
                ("student", "Lilac300", "Cap", 94, -6),
                ("roaming", "Lime", "Globe", 86, 6),
                ("friends", "Mango", "Chat", 88, -6),
                ("calls", "Lilac100", "Call", 86, 8),
                ("phones", "Ink700", "Phone", 82, -10),
                ("deals", "Mango", "Pizza", 88, 8),
                ("offers", "Cream", "Shop", 88, -5),
                ("events", "Ink700", "Disco", 86, -6),
                ("contest", "Mango", "Mic", 90, 10),
                ("wheel", "Cream", "Wheel", 88, -6),
            }
        )
            Draw("tile-" + name, 157, 98, 2, On(ground, Art(art, size, tilt)));

        // Partners: logo, and a story in each language
        foreach (
            var (name, ground, shade, art, al, en) in new (string, string, string, string, string, string)[]
            {
                ("kafe-mali", "Mango", "MangoShade", "Coffee", "Kafja|e parë?|Falas.", "First|coffee?|Free."),
                ("kino-hena", "Lilac300", "Lilac200", "Popcorn", "Dy ulëse,|një çmim.", "Two seats,|one price."),
                ("pica-rrota", "Cream", "Mango", "Pizza", "Një fetë|nga ne.", "A slice|on us."),
                ("zeri", "Lime", "LimeShade", "Headphones", "Një muaj|muzikë.", "A month|of music."),
                ("libraria", "Lilac100", "Lilac200", "Book", "Sonte|lexojmë.", "Tonight|we read."),
            }
        )
        {
            // The logo takes the ground of the story, except that the café gets Cream in place of
            // its Mango.
            Draw("logo-" + name, 52, 52, 3, On(name == "kafe-mali" ? "Cream" : ground, Art(art, 34, cut: 0)));
            // Each partner gets one logo but two stories, since only the stories carry words. The
            // language ends the picture's name, as in "story-zeri-al".
            foreach (var (language, words) in new[] { ("al", al), ("en", en) })
            {
                // Text and sticker are made anew for each language, because a control can have
                // only one parent. Inlines starts as an empty collection for the lines to be added
                // to.
                var text = new TextBlock
                {
                    FontFamily = Find<FontFamily>("FontDisplay"),
                    FontWeight = (FontWeight)900,
                    FontSize = 74,
                    LineHeight = 74,
                    Foreground = Find<IBrush>("Ink900"),
                    Margin = new(22, 22, 0, 0),
                    Inlines = [],
                };
                // The bar marks a line's end: "Kafja|e parë?|Falas." gives three lines, each a run
                // with a break after it. The break after the last line only adds room below, as
                // the text starts at the top.
                foreach (var line in words.Split('|'))
                    text.Inlines.AddRange([new Run(line), new LineBreak()]);
                // The sticker hangs from the bottom edge and so keeps its place however many lines
                // the text has. Its top is at 696 - 36 - 320 = 340, while three lines of 74 under
                // a margin of 22 end at 244.
                var sticker = Art(art, 320, -10, 3.5);
                (sticker.VerticalAlignment, sticker.Margin) = (VerticalAlignment.Bottom, new(0, 0, 0, 36));
                // The ring is wider than the picture, 520 against 392, and is cut at both sides.
                // Ring, text and sticker are given from back to front.
                Draw($"story-{name}-{language}", 392, 696, 1.25, On(ground, Ring(shade, -65, 232, 520), text, sticker));
            }
        }

        // Faces to choose from, and the pictures of those who have a shop
        foreach (var face in new[] { "Ana", "Beni", "Era", "Gent", "Lule", "Dori" })
            Draw("avatar-" + face.ToLowerInvariant(), 100, 100, 2, Art(face, 100, cut: 0));
        // A shop's owner borrows one of the six faces above, so the name of the picture and that
        // of the face differ here.
        foreach (var (name, face) in new[] { ("bora", "Lule"), ("dritan", "Gent") })
            Draw("profile-" + name, 100, 100, 4, Art(face, 100, cut: 0));

        // Bubbles, and the pictures of the panels they open: 350 x 152
        foreach (var (name, art) in new[] { ("heart", "Heart"), ("bolt", "Bolt"), ("star", "Star"), ("globe", "Globe") })
            Draw("bubble-" + name, 52, 52, 3, On("Ink800", Art(art, 36, cut: 0)));
        // Here the language is part of the row's name, so each row is one picture and a new panel
        // needs a row for each language. The line break is written into the words themselves,
        // unlike the bars in the stories.
        foreach (
            var (name, words, ink, ground, shade, art) in new[]
            {
                ("survey-al", "4 pyetje,\n1 minutë", "White", "Ink700", "Ink800", "Chat"),
                ("survey-en", "4 questions,\n1 minute", "White", "Ink700", "Ink800", "Chat"),
                ("abroad-al", "Larg, por\nnë linjë", "Ink900", "Lime", "LimeShade", "Globe"),
                ("abroad-en", "Far away,\nstill online", "Ink900", "Lime", "LimeShade", "Globe"),
            }
        )
        {
            // Centred in height, so the two lines of 32 leave equal room above and below: (152 -
            // 64) / 2 = 44.
            var text = new TextBlock
            {
                Text = words,
                FontFamily = Find<FontFamily>("FontDisplay"),
                FontWeight = (FontWeight)900,
                FontSize = 30,
                LineHeight = 32,
                Foreground = Find<IBrush>(ink),
                VerticalAlignment = VerticalAlignment.Center,
                Margin = new(20, 0, 0, 0),
            };
            // Held to the right edge, away from the text on the left. At 128 it leaves 12 above
            // and below in a height of 152.
            var sticker = Art(art, 128, 8);
            (sticker.HorizontalAlignment, sticker.Margin) = (HorizontalAlignment.Right, new(0, 0, 14, 0));
            Draw("panel-" + name, 350, 152, 2, On(ground, Ring(shade, 170, -50, 250), text, sticker));
        }

        // The newcomers' tour: 390 x 844, of which a sheet covers the lowest third
        Border Face(string art, double size) =>
            new()
            {
                Background = Find<IBrush>("White"),
                CornerRadius = new(size),
                Padding = new(6),
                Child = new Avatar { Art = Find<DrawingGroup>("S." + art), Size = size },
            };
        // One column of the staircase. Three of them fill the width, 3 * 130 = 390, and the height
        // lets even the highest run past the lower edge: 352 + 500 = 852 against 844. A shorter
        // block would show its foot.
        Border Block() =>
            new()
            {
                Width = 130,
                Height = 500,
                Background = Find<IBrush>("Ink700"),
            };
        // The tread on top of a block, 8 wider than it and therefore placed 4 further left. It
        // starts 14 above the block, half its own height, so that it covers the block's upper
        // edge: 486 for a block at 500. The radius of 14 makes the ends fully round.
        Border Step(string colour) =>
            new()
            {
                Width = 138,
                Height = 28,
                CornerRadius = new(14),
                Background = Find<IBrush>(colour),
            };
        // Each row holds finished controls, placed by their upper left corner and listed from back
        // to front, so the treads must follow the blocks they cover. Apart from the blocks, things
        // end above the sheet, which begins at about 563: the lowest face starts at 418 and is 116
        // + 2 * 6 = 128 high with its rim, so it ends at 546. Calls to Face, Block and Step give a
        // new control each time, since one control cannot stand in two places.
        foreach (
            var (name, things) in new (string, Control[])[]
            {
                (
                    "line",
                    [
                        At(24, 118, Art("Globe", 104, -8)),
                        At(262, 96, Art("Bolt", 112, 12)),
                        At(72, 176, Art("Sim", 236, -10, 4)),
                        At(222, 366, Art("Ovi", 150, 8, 4)),
                        At(28, 408, Art("Chat", 110, -8)),
                    ]
                ),
                (
                    "stairs",
                    [
                        At(0, 500, Block()),
                        At(130, 426, Block()),
                        At(260, 352, Block()),
                        At(-4, 486, Step("Lilac200")),
                        At(126, 412, Step("Lime")),
                        At(256, 338, Step("Lilac200")),
                        At(88, 150, Art("Ovi", 196, 0, 4)),
                        At(14, 376, Art("Coin", 96, -8)),
                        At(278, 212, Art("Coin", 104, 10)),
                    ]
                ),
                (
                    "market",
                    [
                        At(16, 104, Art("Headphones", 128, -12)),
                        At(276, 116, Art("Coin", 96, 12)),
                        At(80, 186, Art("Shop", 232, 4, 4)),
                        At(30, 412, Art("Phone", 120, -10)),
                        At(238, 404, Art("Ticket", 130, -24)),
                    ]
                ),
                (
                    "friends",
                    [
                        At(30, 110, Face("Beni", 108)),
                        At(232, 92, Face("Era", 120)),
                        At(92, 206, Art("Gift", 206, -6, 4)),
                        At(22, 418, Face("Gent", 116)),
                        At(254, 424, Face("Lule", 104)),
                    ]
                ),
            }
        )
        {
            var canvas = new Canvas();
            canvas.Children.AddRange(things);
            // The ring is centred across the page, -55 + 500 / 2 = 195, and ends at 520, above the
            // sheet as well.
            Draw("tutorial-" + name, 390, 844, 2, On("Ink900", Ring("Ink800", -55, 20, 500, 0.5), canvas));
        }
        // Small buttons of the menus
        foreach (
            var (name, symbol) in new[]
            {
                ("bundles", Symbol.Sim),
                ("top-up", Symbol.Wallet),
                ("rewards", Symbol.Gift),
                ("bills", Symbol.Receipt),
                ("games", Symbol.Games),
                ("market", Symbol.BuildingShop),
                ("events", Symbol.TicketDiagonal),
                ("invite", Symbol.People),
                ("help", Symbol.QuestionCircle),
                ("settings", Symbol.Settings),
                ("home", Symbol.Home),
                ("tutorial", Symbol.Lightbulb),
                ("pay", Symbol.Payment),
                ("roaming", Symbol.Airplane),
                ("spare", Symbol.Flash),
                ("coupons", Symbol.Tag),
                ("pass", Symbol.QrCode),
                ("donate", Symbol.Heart),
            }
        )
            Draw(
                "menu-" + name,
                60,
                60,
                2,
                On(
                    "Lilac100",
                    new SymbolIcon
                    {
                        Symbol = symbol,
                        FontSize = 28,
                        Foreground = Find<IBrush>("Ink900"),
                        HorizontalAlignment = HorizontalAlignment.Center,
                        VerticalAlignment = VerticalAlignment.Center,
                    }
                )
            );

        // The middle of the home screen's bottom bar, cut out
        CutOut("ovi", 258, 276, Art("Ovi", 240, cut: 6));
    }
}
