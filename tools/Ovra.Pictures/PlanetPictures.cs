/*
 * Draws the planets game's bubble and tile, the quiz tile, and three lesson pictures without a
 * ground. Stickers are placed by their middles and later ones lie in front, so in the first lesson
 * the rocket covers what it meets.
 */
using Avalonia.Controls;

namespace Ovra.Pictures;

sealed class PlanetPictures : Series
{
    public override void DrawAll()
    {
        Draw("bubble-planets", 52, 52, 3, On("Ink800", Art("Rocket", 38, 30, cut: 0)));
        Draw(
            "tile-planets",
            157,
            98,
            2,
            On("Ink700", At(Art("PlanetRing", 46, -6), 30, 30), At(Art("PlanetCraters", 34, 8), 132, 72), Art("Rocket", 88, 24))
        );
        Draw("tile-quiz", 157, 98, 2, On("Lilac300", Art("Bulb", 88, -10)));

        // The game's three lessons, which lie on grounds of their own
        static void Lesson(int number, params Control[] stickers) => CutOut($"planets-lesson-{number}", 560, 560, Together(stickers));
        Lesson(
            1,
            At(Art("PlanetCraters", 140, -8), 84, 270),
            At(Art("PlanetRing", 180, 6), 180, 96),
            At(Art("PlanetBands", 150, 10), 390, 100),
            At(Art("PlanetIce", 130, -12), 480, 280),
            At(Art("Rocket", 270, 6), 280, 400)
        );
        Lesson(2, At(Art("PlanetBands", 210, -8), 130, 430), At(Art("Monster", 370, 8, 4), 330, 220));
        Lesson(3, At(Art("Gift", 320, -8, 4), 260, 340), At(Art("Rocket", 200, 32), 440, 130), At(Art("Star", 110, -14), 100, 110));
    }

    /// <summary>
    /// Each sticker comes in a canvas of its own, so a plain panel can stack them. The fixed size
    /// makes them count from the same corner and matches the size given to CutOut.
    /// </summary>
    static Panel Together(Control[] stickers)
    {
        var panel = new Panel { Width = 560, Height = 560 };
        panel.Children.AddRange(stickers);
        return panel;
    }
}
