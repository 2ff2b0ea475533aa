/*
 * Saves two bubble pictures of 156 pixels, the mystery one with its lid over the box.
 */
namespace Ovra.Pictures;

sealed class MoneyPictures : Series
{
    public override void DrawAll()
    {
        Draw("bubble-sim", 52, 52, 3, On("Ink800", Art("Sim", 36, cut: 0)));
        Draw("bubble-mystery", 52, 52, 3, On("Ink800", Art("MysteryBox", 36, cut: 0), Art("MysteryLid", 36, cut: 0)));
    }
}
