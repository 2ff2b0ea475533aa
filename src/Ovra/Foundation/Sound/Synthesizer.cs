/*
 * Turns lists of notes into samples. Make picks the notes of an effect and Music composes a bass
 * and a melody; both hand them to Mix, which adds the notes into one buffer, limits it and wraps
 * it as Tones. Nothing is kept between calls, so callers have to hold on to a result they want
 * again. An effect needs its own case in Make, or asking for it throws.
 */
using Ovra.Platform;

namespace Ovra.Foundation.Sound;

/// <summary>Makes the app's sounds from a few numbers each, so that no recordings have to be carried along.</summary>
static class Synthesizer
{
    enum Wave
    {
        Soft,
        Reed,
        Noise,
    }

    /// <summary>A tone that glides from one pitch to another and fades.</summary>
    readonly record struct Note(double At, double Length, double From, double To, Wave Wave = Wave.Soft, double Volume = 0.4);

    /// <summary>
    /// Pitch ratios of 4 and 7 semitones, about 1.26 and 1.5: multiplying a pitch by one gives the
    /// note that far above it.
    /// </summary>
    static readonly double Third = Math.Pow(2, 4 / 12.0),
        Fifth = Math.Pow(2, 7 / 12.0);

    public static Tones Make(Effect effect) =>
        Mix(
            effect switch
            {
                Effect.Button => [new(0, 0.07, 520, 780)],
                Effect.Tick => [new(0, 0.03, 1400, 1100, Volume: 0.25)],
                Effect.Unlock =>
                [
                    new(0, 0.12, 523, 523),
                    new(0.1, 0.12, 659, 659),
                    new(0.2, 0.35, 784, 784),
                    new(0.2, 0.35, 1047, 1047, Volume: 0.25),
                ],
                Effect.Score => [new(0, 0.09, 660, 880, Volume: 0.3)],
                Effect.BonusScore => [new(0, 0.08, 880, 880), new(0.07, 0.2, 1320, 1320)],
                Effect.Coin => [new(0, 0.07, 988, 988, Wave.Reed, 0.22), new(0.07, 0.28, 1319, 1319, Wave.Reed, 0.22)],
                Effect.Item => [new(0, 0.25, 440, 1320)],
                Effect.Obstacle => [new(0, 0.16, 0, 0, Wave.Noise, 0.5), new(0, 0.22, 190, 70, Wave.Reed, 0.35)],
                Effect.Fall => [new(0, 0.9, 700, 110)],
                Effect.Scan => [new(0, 0.14, 1760, 1760, Volume: 0.35)],
                Effect.Win =>
                [
                    new(0, 0.14, 523, 523),
                    new(0.13, 0.14, 659, 659),
                    new(0.26, 0.14, 784, 784),
                    new(0.39, 0.6, 1047, 1047),
                    new(0.39, 0.6, 1047 * Third, 1047 * Third, Volume: 0.2),
                ],
                Effect.Roar => [new(0, 1.6, 95, 48, Wave.Reed, 0.5), new(0.05, 1.5, 0, 0, Wave.Noise, 0.3)],
                Effect.Attack => [new(0, 0.5, 160, 60, Wave.Reed, 0.5), new(0, 0.3, 0, 0, Wave.Noise, 0.35)],
                Effect.Hit => [new(0, 0.14, 0, 0, Wave.Noise, 0.6), new(0, 0.2, 120, 45, Volume: 0.6)],
                Effect.Step => [new(0, 0.12, 80, 40, Volume: 0.7), new(0, 0.05, 0, 0, Wave.Noise, 0.2)],
                Effect.Stomp => [new(0, 0.18, 62, 34, Volume: 0.8), new(0, 0.08, 0, 0, Wave.Noise, 0.25)],
                Effect.Launch => [new(0, 1.4, 0, 0, Wave.Noise, 0.35), new(0, 1.2, 110, 520, Volume: 0.3)],
                Effect.End => [new(0, 0.3, 392, 392), new(0.25, 0.3, 330, 330), new(0.5, 0.8, 262, 262)],
                _ => throw new ArgumentOutOfRangeException(nameof(effect)),
            }
        );

    /// <summary>Sixteen seconds of a light tune that ends where it begins.</summary>
    public static Tones Music()
    {
        // Seconds for an eighth: 8 bars of 8 make 64 of them, or 16 seconds.
        const double beat = 0.25;
        // Bass pitches in hertz, each held for two bars.
        double[] roots = [130.81, 110.00, 87.31, 98.00];
        // Semitones above 261.63 Hz; the melody holds indexes into this list, with -1 for a rest.
        // Its 16 steps fill two bars, so it comes round once over each root.
        int[] scale = [0, 2, 4, 7, 9, 12, 14, 16];
        int[] melody = [4, -1, 5, 4, 2, -1, 3, -1, 4, 5, 7, -1, 5, 4, 2, -1];
        var notes = new List<Note>();
        for (var bar = 0; bar < 8; bar++)
        {
            var root = roots[bar / 2];
            for (var eighth = 0; eighth < 8; eighth++)
            {
                var at = (bar * 8 + eighth) * beat;
                // The bass sounds on even eighths only: the root on 0 and 4, its fifth on 2 and 6.
                if (eighth % 2 == 0)
                    notes.Add(new(at, 0.3, eighth % 4 == 0 ? root : root * Fifth, eighth % 4 == 0 ? root : root * Fifth, Wave.Soft, 0.22));
                var step = melody[(bar * 8 + eighth) % melody.Length];
                if (step < 0)
                    continue;
                // Step 4, for example, is 9 semitones up: 261.63 * 2^(9/12) gives 440 Hz.
                var pitch = 261.63 * Math.Pow(2, scale[step] / 12.0);
                notes.Add(new(at, 0.35, pitch, pitch, Wave.Reed, 0.07));
            }
        }
        // The length is given because the last notes end at 15.85 seconds; measured by them, the
        // loop would come round too early and lose the beat.
        return Mix([.. notes], seconds: 64 * beat);
    }

    /// <summary>
    /// Without seconds the buffer ends with the latest note, 0.55 seconds for Unlock, and there
    /// must be at least one note.
    /// </summary>
    static Tones Mix(Note[] notes, double? seconds = null)
    {
        var samples = new float[(int)((seconds ?? notes.Max(n => n.At + n.Length)) * Tones.PerSecond)];
        // The fixed seed gives an effect the same hiss whenever it is made.
        var noise = new Random(1);
        foreach (var note in notes)
        {
            var start = (int)(note.At * Tones.PerSecond);
            var count = (int)(note.Length * Tones.PerSecond);
            double turn = 0,
                hiss = 0;
            for (var i = 0; i < count; i++)
            {
                // Runs from 0 to just under 1 and drives both the glide and the fade: halfway, a
                // note is down to a quarter of its volume. The ramp over the first 200 samples
                // keeps its start from clicking.
                var share = (double)i / count;
                // Counts cycles sample by sample, so the wave stays unbroken while the pitch
                // moves. Item, from 440 to 1320 Hz, passes 880 halfway.
                turn += (note.From + (note.To - note.From) * share) / Tones.PerSecond;
                var phase = turn - Math.Floor(turn);
                // Reed flattens a sine towards a square, which sounds harsher. Noise moves 40% of
                // the way to a new random value each time, which dulls the hiss and keeps it
                // between -1 and 1.
                var value = note.Wave switch
                {
                    Wave.Soft => Math.Sin(phase * 2 * Math.PI),
                    Wave.Reed => Math.Tanh(3 * Math.Sin(phase * 2 * Math.PI)),
                    _ => hiss += (noise.NextDouble() * 2 - 1 - hiss) * 0.4,
                };
                // A loop's last notes ring on over its beginning.
                samples[(start + i) % samples.Length] += (float)(value * note.Volume * Math.Min(1, i / 200.0) * (1 - share) * (1 - share));
            }
        }
        // Overlapping notes add up: the two of Hit, at 0.6 each, could reach 1.2.
        for (var i = 0; i < samples.Length; i++)
            samples[i] = Math.Clamp(samples[i], -1, 1);
        return new Tones(samples);
    }
}
