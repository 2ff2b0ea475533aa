/*
 * Draws the coupons of the rewards shop and the slices of the prize wheel. Coupons stand on a
 * coloured ground, while the slices are cut out and are given none. Each row of the two tables
 * makes one picture.
 */
namespace Ovra.Pictures;

sealed class LoyaltyPictures : Series
{
    /// <summary>
    /// Stickers keep clear of the edges before they are tilted: 76 in 92 x 96 leaves 8 at the sides
    /// and 10 above and below, and 140 in 160 leaves 10 all round.
    /// </summary>
    public override void DrawAll()
    {
        // Coupons of the rewards shop: 92 x 96
        foreach (
            var (name, ground, art, tilt) in new (string, string, string, double)[]
            {
                ("coffee", "Mango", "Coffee", -8),
                ("500mb", "Ink700", "Bolt", 6),
                ("cinema", "Lilac300", "Popcorn", 8),
                ("slice", "Cream", "Pizza", -8),
                ("music", "Lime", "Headphones", 7),
                ("book", "Lilac100", "Book", -7),
                ("minutes", "Ink700", "Call", 8),
                ("cake", "Cream", "Cake", -5),
                ("arcade", "Mango", "Pad", -7),
                ("2gb", "Lime", "Globe", 6),
                ("concert", "Ink700", "Ticket", -12),
                ("speaker", "Lilac300", "Speaker", 6),
                ("watch", "Cream", "Watch", -9),
                ("headphones", "Mango", "Headphones", -8),
            }
        )
            Draw("reward-" + name, 92, 96, 2, On(ground, Art(art, 76, tilt)));

        // Slices of the prize wheel
        foreach (
            var (name, art) in new[]
            {
                ("data", "Bolt"),
                ("coins", "Coin"),
                ("coupon", "Ticket"),
                ("wish", "Chat"),
                ("jackpot", "Star"),
                ("gadget", "Headphones"),
            }
        )
            CutOut("wheel-" + name, 160, 160, Art(art, 140));
    }
}
