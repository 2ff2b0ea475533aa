namespace Ovra.Platform;

/// <summary>Plays sounds. Without a sound card it stays silent.</summary>
public interface ISpeaker
{
    /// <summary>Once, over whatever else is heard.</summary>
    void Play(Tones sound);

    /// <summary>Again and again until another one or null follows.</summary>
    void Loop(Tones? sound);
}

/// <summary>A sound as numbers from -1 to 1, one channel.</summary>
public sealed record Tones(float[] Samples)
{
    public const int PerSecond = 44100;
}
