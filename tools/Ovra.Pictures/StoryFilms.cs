/*
 * Makes three portrait films of six seconds, each from a tune and a function that turns the time
 * in seconds into a whole new scene. Film in the base class calls the function 30 times for each
 * second and sends the frames to ffmpeg, which computes the tune from its expression. Nothing is
 * kept between frames, so whatever moves must be worked out from t alone. Tune and motion share a
 * pace: a note lasts a quarter of a second, a drum beat half a second.
 */
using Avalonia.Controls;
using Avalonia.Controls.Shapes;
using Avalonia.Layout;
using Avalonia.Media;

namespace Ovra.Pictures;

sealed class StoryFilms : Series
{
    public override void DrawAll()
    {
        Ellipse Ball(double size, string colour, double line = 0) =>
            new()
            {
                Width = size,
                Height = size,
                Fill = Find<IBrush>(colour),
                Stroke = Find<IBrush>("Ink900"),
                StrokeThickness = line,
            };

        // Falls in, bounces twice and stands: 1 above, 0 there
        static double Drop(double t) =>
            t < 0 ? 1
            : t < 0.4 ? 1 - t * t / 0.16
            : t < 0.8 ? 0.12 - 3 * Math.Pow(t - 0.6, 2)
            : t < 1 ? 0.03 - 3 * Math.Pow(t - 0.9, 2)
            : 0;

        // Counts quarter seconds from 0 to 7 and starts again after two seconds: at t = 1.3 it is
        // floor(5.2) = 5. The commas are escaped because ffmpeg would otherwise take them as the
        // end of the filter.
        const string Steps = "(mod(floor(t*4)\\,8))";
        string Melody(double root, string steps) => $"0.12*sin(2*PI*t*{root}*pow(2\\,({steps})/12))*exp(-6*mod(t\\,0.25))";
        // The bracket is a phase in turns, and its slope is the pitch: it falls from 9 * 18 + 48 =
        // 210 Hz towards 48 Hz within each half second.
        const string Drum = "0.35*sin(2*PI*(9*(1-exp(-18*mod(t\\,0.5)))+48*mod(t\\,0.5)))*exp(-9*mod(t\\,0.5))";

        // A cup lands, and hearts rise from it
        Film(
            "story-kafe-mali",
            6,
            $"{Drum}+{Melody(262, $"4*mod({Steps}\\,3)+3*gt({Steps}\\,4)")}",
            t =>
            {
                var scene = On(
                    "Mango",
                    Ring("MangoShade", -65 - 12 * Math.Sin(t * 3), 190 - 12 * Math.Sin(t * 3), 520 + 24 * Math.Sin(t * 3))
                );
                for (var i = 0; i < 9; i++)
                {
                    // Heart i sets off at 1.1 + i / 2 seconds, once the cup stands, and lives 2.4
                    // seconds, enough to climb from 330 to -126, above the top edge.
                    var age = t - 1.1 - i * 0.5;
                    if (age is > 0 and < 2.4)
                        scene.Children.Add(
                            At(
                                Art("Heart", 46 + i % 3 * 18, 12 * Math.Sin(age * 4 + i)),
                                195 + (i * 67 % 200 - 100) * Math.Min(1, age) + 14 * Math.Sin(age * 3 + i),
                                330 - age * 190
                            )
                        );
                }
                scene.Children.Add(
                    At(Art("Coffee", 310, 6 * Math.Sin(t * 3) * Math.Min(1, Math.Max(0, t - 1)), 3.5), 195, 480 - Drop(t) * 700)
                );
                return scene;
            }
        );

        // The moon rises over a bucket of popcorn that boils over
        Film(
            "story-kino-hena",
            6,
            $"{Melody(196, $"7*mod({Steps}\\,2)+5*gt({Steps}\\,3)")}+{Melody(98, "0")}",
            t =>
            {
                // Nears 1 without reaching it: 0.75 after one second. The second ball has the
                // ground's colour and slides aside, so it cuts the cream one to a crescent.
                var rise = 1 - Math.Exp(-1.4 * t);
                var scene = On(
                    "Ink800",
                    At(Ball(250, "Cream"), 195, 520 - 330 * rise),
                    At(Ball(250, "Ink800"), 195 + 20 + 70 * rise, 520 - 350 * rise)
                );
                // The lower a star, the later it grows: the one at y = 300 does so from t = 1 to
                // 1.5. The floor of 0.01 keeps its size above zero.
                foreach (var (x, y, size) in new[] { (60, 110, 44), (330, 300, 36), (90, 330, 30), (340, 70, 30) })
                    scene.Children.Add(
                        At(Art("Star", size * Math.Min(1, Math.Max(0.01, t * 2 - y / 150.0)), 10 * Math.Sin(t * 2 + x), 0), x, y)
                    );
                for (var i = 0; i < 26; i++)
                {
                    var age = (t - 0.6 - i * 0.17) % 2.2;
                    if (t > 0.6 + i * 0.17 && age < 1.5)
                        scene.Children.Add(
                            At(
                                Ball(26 + i % 3 * 7, i % 4 == 0 ? "Lime" : "White", 4),
                                195 + (i * 53 % 260 - 130) * age * 1.5,
                                430 - (620 + i * 97 % 400) * age + 800 * age * age
                            )
                        );
                }
                scene.Children.Add(At(Art("Popcorn", 300, 2.5 * Math.Sin(t * 18) * Math.Min(1, t), 3.5), 195, 540));
                return scene;
            }
        );

        // Headphones nod to the beat in front of an equaliser
        Film(
            "story-zeri",
            6,
            $"{Drum}+{Melody(220, $"3*mod({Steps}\\,4)-5*gt({Steps}\\,5)")}",
            t =>
            {
                // 1 on each drum beat, falling to 0.08 before the next; ring, bars and headphones
                // swell with it.
                var beat = Math.Exp(-5 * (t % 0.5));
                var scene = On("Lime", Ring("LimeShade", -65 - 20 * beat, 87 - 20 * beat, 520 + 40 * beat));
                for (var i = 0; i < 9; i++)
                {
                    var height = 70 + 170 * Math.Abs(Math.Sin(t * (2.1 + i % 4 * 0.7) + i * 1.3)) * (0.45 + 0.55 * beat);
                    scene.Children.Add(
                        new Border
                        {
                            Width = 32,
                            Height = height,
                            CornerRadius = new(12),
                            Background = Find<IBrush>(i % 3 == 1 ? "Mango" : "Ink900"),
                            HorizontalAlignment = HorizontalAlignment.Left,
                            VerticalAlignment = VerticalAlignment.Bottom,
                            Margin = new(21 + i * 39.5, 0, 0, 30),
                        }
                    );
                }
                scene.Children.Add(At(Art("Headphones", 290 + 16 * beat, -8 + 8 * Math.Sin(t * 2 * Math.PI), 3.5), 195, 250 + 14 * beat));
                return scene;
            }
        );
    }
}
