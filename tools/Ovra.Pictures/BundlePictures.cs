/*
 * Draws one 350 x 200 picture for each row of a table: a ring in the ground's shade, then two
 * stickers tilted opposite ways, the row's first art on the left and its second on the right.
 */
namespace Ovra.Pictures;

sealed class BundlePictures : Series
{
    public override void DrawAll()
    {
        // How building a bundle works: 350 x 200
        foreach (
            var (name, ground, shade, left, right) in new (string, string, string, string, string)[]
            {
                ("pick", "Lime", "LimeShade", "Call", "Globe"),
                ("coupon", "Lilac300", "Lilac200", "Ticket", "Sim"),
                ("save", "Ink700", "Ink800", "Star", "Ovi"),
            }
        )
            Draw(
                "bundles-" + name,
                350,
                200,
                2,
                On(ground, Ring(shade, 170, -70, 280), At(Art(left, 132, -12, 4), 112, 104), At(Art(right, 140, 9, 4), 238, 98))
            );
    }
}
