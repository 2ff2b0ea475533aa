/*
 * Draws one 350 x 180 picture for each row of a table, with a single tilted sticker over two rings
 * in the ground's shade. The prefix of a name tells the data sizes from the good causes.
 */
namespace Ovra.Pictures;

sealed class DataMarketPictures : Series
{
    /// <summary>
    /// Both rings run off the picture at opposite corners: the first reaches 200 + 250 = 450
    /// across, the second 90 + 170 = 260 down.
    /// </summary>
    public override void DrawAll()
    {
        // Sizes of data and good causes. They are cut to squares too, so what matters stands in the middle.
        foreach (
            var (name, ground, shade, art, tilt) in new (string, string, string, string, double)[]
            {
                ("data-100", "Lilac100", "Lilac200", "Chat", -6),
                ("data-250", "Mango", "MangoShade", "Headphones", 8),
                ("data-500", "Ink700", "Ink800", "Bolt", 6),
                ("data-1024", "Lime", "LimeShade", "Phone", -10),
                ("data-2048", "Lilac300", "Lilac200", "Popcorn", 8),
                ("data-5120", "Cream", "Mango", "Globe", -6),
                ("cause-trees", "Lime", "LimeShade", "Flower", 8),
                ("cause-books", "Mango", "MangoShade", "Book", -8),
                ("cause-calls", "Lilac300", "Lilac200", "Call", 8),
                ("cause-grants", "Ink700", "Ink800", "Cap", -6),
            }
        )
            Draw(name, 350, 180, 1.5, On(ground, Ring(shade, 200, -70, 250), Ring(shade, -70, 90, 170), Art(art, 124, tilt)));
    }
}
