/*
 * Draws a 676 x 272 pixel picture for each row of a table of deals, then one partner's logo. The
 * ring of 280, set at 29 and -72, has its middle at 169 and 68, the middle of the picture, so its
 * top and bottom fall outside and two arcs remain.
 */
namespace Ovra.Pictures;

sealed class OffersPictures : Series
{
    public override void DrawAll()
    {
        // The partners' deals: 338 x 136, of which a partner's tile shows the middle
        foreach (
            var (name, ground, shade, art, tilt) in new (string, string, string, string, double)[]
            {
                ("coffee", "Mango", "MangoShade", "Coffee", -8),
                ("cake", "Cream", "Mango", "Cake", 6),
                ("seats", "Lilac300", "Lilac200", "Ticket", -10),
                ("popcorn", "Ink700", "Ink800", "Popcorn", 8),
                ("slice", "Lime", "LimeShade", "Pizza", -8),
                ("music", "Ink700", "Ink800", "Headphones", 8),
                ("books", "Lilac100", "Lilac200", "Book", -6),
                ("speaker", "Mango", "MangoShade", "Speaker", 8),
                ("watch", "Lime", "LimeShade", "Watch", -10),
            }
        )
            Draw("deal-" + name, 338, 136, 2, On(ground, Ring(shade, 29, -72, 280), Art(art, 116, tilt)));

        Draw("logo-tekno-zona", 52, 52, 3, On("Lilac100", Art("Speaker", 34, cut: 0)));
    }
}
