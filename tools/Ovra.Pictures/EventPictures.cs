/*
 * Draws the pictures of events: posters, one larger main picture, festival snapshots and the
 * prizes of the ticket draw. Each group is a table whose rows go through the same composition,
 * ground first and stickers last, so what comes later lies on top. Posters, main picture and
 * snapshots also share Confetti, which scatters its pieces from a fixed seed, so that a further
 * run places them alike.
 */
using Avalonia.Controls;
using Avalonia.Controls.Shapes;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Pictures;

sealed class EventPictures : Series
{
    public override void DrawAll()
    {
        // Posters: 390 x 260, of which a list shows the middle. Buttons lie over the upper corners, the date over the lower left one.
        foreach (
            var (name, ground, shade, main, left, right) in new[]
            {
                ("sunset", "Mango", "MangoShade", "Headphones", "Star", "Speaker"),
                ("cinema", "Ink700", "Ink800", "Popcorn", "Star", "Ticket"),
                ("party", "Lime", "LimeShade", "Disco", "Heart", "Mic"),
                ("hunt", "Lilac300", "Lilac200", "Phone", "Flower", "Ovi"),
                ("beach", "Cream", "Mango", "Speaker", "Bottle", "Globe"),
                ("food", "Ink700", "Ink800", "Pizza", "Heart", "Bottle"),
                ("contest", "Lilac300", "Lilac200", "Mic", "Heart", "Star"),
                ("concert", "Ink700", "Ink800", "Speaker", "Star", "Ticket"),
                ("backstage", "Mango", "MangoShade", "Ticket", "Mic", "Star"),
                ("live", "Lime", "LimeShade", "Mic", "Chat", "Headphones"),
                ("popup", "Cream", "Mango", "Shop", "Coffee", "Gift"),
                ("games", "Ink700", "Ink800", "Pad", "Bolt", "Star"),
                ("video-era", "Lime", "LimeShade", "Headphones", "Star", "Speaker"),
                ("video-beni", "Ink700", "Ink800", "Popcorn", "Star", "Star"),
                ("video-lule", "Mango", "MangoShade", "Coffee", "Heart", "Heart"),
            }
        )
            Draw(
                "event-" + name,
                390,
                260,
                1.5,
                On(
                    ground,
                    Ring(shade, 35, -30, 320),
                    Confetti(ground, name.Length, 260),
                    At(Art(left, 66, -14), 82, 112),
                    At(Art(right, 84, 12), 308, 164),
                    At(Art(main, 152, -7, 4), 198, 130)
                )
            );

        // Wider in scope than a poster row, with five stickers instead of three, so it is composed
        // by hand. The ring is centred across the picture: -5 + 400 / 2 = 195, half of 390.
        Draw(
            "event-main",
            390,
            340,
            2,
            On(
                "Ink700",
                Ring("Ink800", -5, -40, 400),
                Confetti("Ink700", 3, 340),
                At(Art("Speaker", 118, -12), 72, 256),
                At(Art("Ovi", 128, 10), 312, 256),
                At(Art("Disco", 210, 6, 4), 195, 138),
                At(Art("Star", 50, -10), 56, 130),
                At(Art("Heart", 48, 14), 342, 126)
            )
        );

        // Snapshots of a festival
        Border Face(string art, double size) =>
            new()
            {
                Background = Find<IBrush>("White"),
                CornerRadius = new(size),
                Padding = new(5),
                Child = new Avatar { Art = Find<DrawingGroup>("S." + art), Size = size },
            };
        // The number names the picture, seeds its confetti and moves the ring, so the four differ
        // in more than colour: the ring starts at 1 * 70 - 120 = -50 in the first and at 160 in
        // the fourth. The second face comes after the first and overlaps it a little.
        foreach (
            var (number, ground, shade, first, second, thing) in new[]
            {
                (1, "Lime", "LimeShade", "Ana", "Beni", "Heart"),
                (2, "Ink700", "Ink800", "Era", "Gent", "Disco"),
                (3, "Mango", "MangoShade", "Lule", "Dori", "Bottle"),
                (4, "Lilac300", "Lilac200", "Gent", "Ana", "Speaker"),
            }
        )
            Draw(
                $"event-photo-{number}",
                390,
                260,
                1.5,
                On(
                    ground,
                    Ring(shade, number * 70 - 120, -20, 340),
                    Confetti(ground, number, 260),
                    At(Face(first, 132), 110, 140),
                    At(Face(second, 116), 226, 114),
                    At(Art(thing, 88, 12), 318, 92)
                )
            );

        // Prizes of the ticket draw: 157 x 98
        foreach (
            var (name, ground, art) in new[]
            {
                ("phone", "Lime", "Phone"),
                ("watch", "Lilac300", "Watch"),
                ("headphones", "Mango", "Headphones"),
                ("speaker", "Cream", "Speaker"),
            }
        )
            Draw("event-prize-" + name, 157, 98, 2, On(ground, At(Art(art, 82, 8), 96, 49)));
    }

    /// <summary>
    /// Strews 24 pieces over a grid of six columns and four rows, with a random shift inside each
    /// cell so that they spread evenly without looking ruled. The columns suit a width of 390: the
    /// last starts at 5 * 65 = 325 and shifts by at most 49. Posters pass the length of their name
    /// as the seed, so "sunset" and "cinema" get the same places and turns.
    /// </summary>
    static Canvas Confetti(string ground, int seed, int height)
    {
        // A piece in the colour of the ground would vanish, so that colour is left out. On Lime,
        // four colours remain; on Ink700 or Cream, all five.
        string[] colours = [.. new[] { "White", "Lime", "Mango", "Lilac300", "Ink900" }.Where(c => c != ground)];
        var (random, canvas) = (new Random(seed), new Canvas());
        // With a height of 260, piece 8 falls in column 2 and row 1: 130 to 179 across and 65 to
        // 116 down. The row is multiplied by the height before the division by 4, which keeps the
        // rounding small. Pieces in columns 0 and 3 are round dots, the others bars. The random
        // calls must keep their order, or every later piece changes.
        for (var i = 0; i < 24; i++)
            canvas.Children.Add(
                At(
                    i % 6 * 65 + random.Next(50),
                    i / 6 * height / 4 + random.Next(height / 5),
                    new Rectangle
                    {
                        Width = i % 3 == 0 ? 8 : 18,
                        Height = i % 3 == 0 ? 8 : 6,
                        RadiusX = 4,
                        RadiusY = 4,
                        Fill = Find<IBrush>(colours[random.Next(colours.Length)]),
                        RenderTransform = new RotateTransform(random.Next(180)),
                    }
                )
            );
        return canvas;
    }
}
