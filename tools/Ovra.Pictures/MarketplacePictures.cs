/*
 * Draws two pictures of each product on the marketplace and a cut-out for each category. Both go
 * through Thing, which asks Strokes for a drawing made here and otherwise takes the shared art of
 * that name. Drawing turns the strokes into a drawing group, and Circle writes the path of a
 * circle for them. Tilts come from the length of a name, so they vary between pictures but stay
 * the same from run to run.
 */
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Pictures;

sealed class MarketplacePictures : Series
{
    public override void DrawAll()
    {
        // Products: 350 x 270, each from the front and from closer by
        foreach (
            var (art, ground, second) in new[]
            {
                ("Headphones", "Mango", "Ink700"),
                ("Coffee", "Lime", "Lilac300"),
                ("Watch", "Lilac100", "Lime"),
                ("Bolt", "Ink700", "Mango"),
                ("Phone", "Lime", "Mango"),
                ("Popcorn", "Lilac300", "Ink700"),
                ("Trainer", "Mango", "Lilac300"),
                ("Speaker", "Ink700", "Mango"),
                ("Bike", "Lilac300", "Lime"),
                ("Pizza", "Ink700", "Lilac300"),
                ("Book", "Lime", "Mango"),
                ("Sim", "Mango", "Lilac300"),
                ("Laptop", "Ink700", "Mango"),
                ("Bag", "Lilac300", "Mango"),
                ("Guitar", "Lime", "Ink700"),
                ("Ticket", "Ink700", "Lime"),
                ("Power", "Lilac300", "Lime"),
                ("Cake", "Mango", "Ink700"),
                ("Skateboard", "Lilac100", "Ink700"),
                ("Shirt", "Ink700", "Mango"),
                ("Globe", "Lime", "Ink700"),
                ("Camera", "Mango", "Lime"),
                ("Lamp", "Lilac300", "Ink700"),
                ("Ball", "Lime", "Ink700"),
                ("Flower", "Lilac100", "Lime"),
                ("Pad", "Mango", "Ink700"),
                ("Shades", "Lime", "Lilac300"),
                ("Cap", "Mango", "Lime"),
                ("Gift", "Lime", "Lilac300"),
            }
        )
        {
            // An even length leans left and an odd one right: "Coffee" has six letters and gets
            // -8, "Watch" has five and gets 7. The name in small letters becomes the picture's
            // name, as in "market-coffee".
            var (name, tilt) = ("market-" + art.ToLowerInvariant(), art.Length % 2 == 0 ? -8 : 7);
            // The front view stands on the plain ground, without a ring.
            Draw(name, 350, 270, 1.5, On(ground, Thing(art, 218, tilt)));
            // The closer view changes the ground, enlarges the thing from 218 to 232 and leans it
            // the other way by twice the angle: -8 becomes 16, and 7 becomes -14. The ring's
            // colour is derived from the second ground: Ink700 and Lilac300 have shades under
            // names of their own, while Lime and Mango take the ending "Shade". Another ground in
            // that column needs its own case unless its shade is named so too. The ring sits in
            // the middle of the picture, at 175 across and 135 down.
            Draw(
                name + "-b",
                350,
                270,
                1.5,
                On(
                    second,
                    Ring(
                        second switch
                        {
                            "Ink700" => "Ink800",
                            "Lilac300" => "Lilac200",
                            _ => second + "Shade",
                        },
                        -20,
                        -60,
                        390
                    ),
                    Thing(art, 232, -tilt * 2)
                )
            );
        }

        // Here an even length leans right, the reverse of the products: "tech" gets 8 and "music"
        // gets -8. The category names the picture and sets the tilt, while the art only fills it.
        foreach (
            var (category, art) in new[]
            {
                ("tech", "Laptop"),
                ("food", "Pizza"),
                ("data", "Bolt"),
                ("music", "Headphones"),
                ("style", "Trainer"),
                ("sport", "Ball"),
                ("study", "Book"),
                ("out", "Popcorn"),
            }
        )
            CutOut("market-category-" + category, 200, 200, Thing(art, 164, category.Length % 2 == 0 ? 8 : -8));
    }

    /// <summary>
    /// Strokes returns null for a name it does not draw, and then Art supplies the sticker:
    /// "Laptop" is drawn from strokes, "Pizza" is not. Names must match exactly, so a misspelt one
    /// also ends up at Art. Both ways use the same cut, so that the two kinds look alike side by
    /// side.
    /// </summary>
    static Sticker Thing(string art, double size, double tilt) =>
        Strokes(art) is { } strokes
            ? new()
            {
                Art = Drawing(strokes),
                Size = size,
                Tilt = tilt,
                Cut = 4.5,
            }
            : Art(art, size, tilt, 4.5);

    /// <summary>
    /// Makes one geometry of each stroke, in the given order, so a later stroke covers an earlier
    /// one: the laptop's screen must come after its lid. A null fill leaves only the outline, as in
    /// the laptop's notch, and a line of 0 leaves only the fill, as in the screen. Outlines are
    /// Ink900 with round ends and corners. The paths keep within a square of 100 by 100, which a
    /// new thing should do as well to match the others in size and weight of line.
    /// </summary>
    static DrawingGroup Drawing((string? Fill, double Line, string Path)[] strokes) =>
        new()
        {
            Children =
            [
                .. strokes.Select(s => new GeometryDrawing
                {
                    Brush = s.Fill == null ? null : Find<IBrush>(s.Fill),
                    Geometry = Geometry.Parse(s.Path),
                    Pen =
                        s.Line == 0
                            ? null
                            : new Pen(Find<IBrush>("Ink900"), s.Line, lineCap: PenLineCap.Round, lineJoin: PenLineJoin.Round),
                }),
            ],
        };

    /// <summary>
    /// Goes round in two half arcs, from the leftmost point to the rightmost and back, because an
    /// arc that ends where it starts draws nothing. Circle(50, 56, 22) runs from 28,56 to 72,56 and
    /// returns. The space at the end lets several circles be joined into one path, as for the
    /// wheels of the bike. Whole numbers keep decimal separators, which differ between languages,
    /// out of the text.
    /// </summary>
    static string Circle(int x, int y, int r) => $"M{x - r},{y} A{r},{r} 0 1 1 {x + r},{y} A{r},{r} 0 1 1 {x - r},{y} Z ";

    /// <summary>Goods that the app itself never draws.</summary>
    static (string?, double, string)[]? Strokes(string art) =>
        art switch
        {
            "Laptop" =>
            [
                ("Lilac300", 4, "M22,20 H78 Q85,20 85,27 V68 H15 V27 Q15,20 22,20 Z"),
                ("Ink900", 0, "M23,28 H77 V61 H23 Z"),
                ("Lime", 0, "M23,61 Q36,40 48,52 T77,46 V61 Z"),
                ("Mango", 0, Circle(66, 37, 5)),
                ("White", 4, "M5,68 H95 V72 Q95,81 86,81 H14 Q5,81 5,72 Z"),
                (null, 3, "M42,74 H58"),
            ],
            "Camera" =>
            [
                ("Lime", 4, "M20,28 V19 H36 V28 Z"),
                ("White", 4, "M19,27 H81 Q92,27 92,38 V72 Q92,83 81,83 H19 Q8,83 8,72 V38 Q8,27 19,27 Z"),
                ("Lilac300", 3, "M8,46 H92 V66 H8 Z"),
                ("Ink900", 0, Circle(50, 56, 22)),
                ("Lime", 0, Circle(50, 56, 13)),
                ("Ink900", 0, Circle(50, 56, 6)),
                ("Mango", 3, Circle(80, 37, 4)),
            ],
            "Shirt" =>
            [
                ("White", 4, "M35,13 Q50,27 65,13 L94,30 L84,49 L74,44 V89 H26 V44 L16,49 L6,30 Z"),
                ("Mango", 3, Circle(50, 54, 12)),
                (null, 3, "M36,75 Q43,70 50,75 T64,75"),
            ],
            "Trainer" =>
            [
                ("Lime", 4, "M9,68 L11,30 Q12,25 17,29 Q28,39 39,26 Q42,23 45,28 Q56,48 78,51 Q93,54 93,68 Z"),
                ("Lilac300", 3, "M10,46 Q27,48 29,68 H9 Z"),
                ("White", 4, "M7,66 H95 V72 Q95,80 86,80 H14 Q7,80 7,73 Z"),
                (null, 3, "M50,37 L43,44 M58,44 L52,51 M68,49 L63,56"),
            ],
            "Bike" =>
            [
                ("White", 5, Circle(23, 64, 18) + Circle(77, 64, 18)),
                ("Mango", 4, "M37,38 H68 L48,64 Z"),
                (null, 4, "M37,38 L23,64 H48 L34,30 M77,64 L64,23 H75"),
                ("Lime", 4, "M24,25 H43 Q42,32 34,32 Q24,32 24,25 Z"),
                ("Lime", 3, Circle(48, 64, 5)),
            ],
            "Guitar" =>
            [
                ("Mango", 4, "M50,36 C68,36 70,48 66,58 C82,70 76,95 50,95 C24,95 18,70 34,58 C30,48 32,36 50,36 Z"),
                ("Cream", 3, "M46,16 H54 V56 H46 Z"),
                ("Lilac300", 4, "M43,4 H57 V19 H43 Z"),
                ("Ink900", 0, Circle(50, 62, 9)),
                (null, 5, "M41,81 H59"),
            ],
            "Skateboard" =>
            [
                ("Lime", 4, Circle(33, 27, 7) + Circle(67, 27, 7) + Circle(33, 73, 7) + Circle(67, 73, 7)),
                ("Mango", 4, "M34,21 A16,16 0 0 1 66,21 V79 A16,16 0 0 1 34,79 Z"),
                ("White", 3, "M53,34 L41,53 H49 L47,66 L59,47 H51 Z"),
                ("Ink900", 0, Circle(45, 23, 2) + Circle(55, 23, 2) + Circle(45, 77, 2) + Circle(55, 77, 2)),
            ],
            "Lamp" =>
            [
                (null, 6, "M66,84 L82,50 L56,22"),
                ("Cream", 3, Circle(36, 47, 9)),
                ("Lime", 4, "M14,36 Q28,8 52,16 Q68,32 56,60 Z"),
                ("Mango", 3, Circle(82, 50, 6)),
                ("Mango", 4, "M42,92 Q44,78 64,78 Q84,78 86,92 Z"),
            ],
            "Ball" => [("Mango", 4, Circle(50, 50, 41)), (null, 3, "M50,9 V91 M9,50 H91 M21,21 Q44,50 21,79 M79,21 Q56,50 79,79")],
            "Shades" =>
            [
                (null, 5, "M7,44 L22,24 H29 M93,44 L78,24 H71 M43,49 Q50,43 57,49"),
                ("Mango", 4, "M6,42 H44 V55 Q44,74 25,74 Q6,74 6,55 Z M56,42 H94 V55 Q94,74 75,74 Q56,74 56,55 Z"),
                ("Ink900", 0, "M13,49 H37 V55 Q37,67 25,67 Q13,67 13,55 Z M63,49 H87 V55 Q87,67 75,67 Q63,67 63,55 Z"),
            ],
            _ => null,
        };
}
