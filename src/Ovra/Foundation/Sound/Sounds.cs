/*
 * Plays effects and loops the tune through the speaker, making tones when they are first needed
 * and keeping them for later calls. Both switches live in the store and are asked at each use.
 * StartMusic and the music switch go through Loop, while StopMusic silences the speaker directly.
 */
using Ovra.Platform;

namespace Ovra.Foundation.Sound;

public enum Effect
{
    Button,
    Tick,
    Unlock,
    Score,
    BonusScore,
    Coin,
    Item,
    Obstacle,
    Fall,
    Scan,
    Win,
    Roar,
    Attack,
    Hit,
    Step,
    Stomp,
    Launch,
    End,
}

/// <summary>The app's sound effects and its music, with a switch for each that lasts.</summary>
public sealed class Sounds(ISpeaker speaker, PreferenceStore store)
{
    readonly Dictionary<Effect, Tones> made = [];
    Task<Tones>? music;
    bool playing;

    public bool IsMuted
    {
        get => store.Truth("soundMuted");
        set => store.Set("soundMuted", value);
    }

    public bool IsMusicOn
    {
        get => !store.Truth("musicOff");
        set
        {
            store.Set("musicOff", !value);
            if (playing)
                _ = Loop();
        }
    }

    public void Play(Effect effect)
    {
        if (IsMuted)
            return;
        if (!made.TryGetValue(effect, out var tones))
            made[effect] = tones = Synthesizer.Make(effect);
        speaker.Play(tones);
    }

    /// <summary>Plays the music again and again, as long as it is switched on.</summary>
    public void StartMusic()
    {
        playing = true;
        _ = Loop();
    }

    public void StopMusic()
    {
        playing = false;
        speaker.Loop(null);
    }

    /// <summary>
    /// Makes the tune once, off the calling thread. Both conditions are asked again after the
    /// await, so a StopMusic during that time ends in null, not in music.
    /// </summary>
    async Task Loop()
    {
        var tones = IsMusicOn ? await (music ??= Task.Run(Synthesizer.Music)) : null;
        speaker.Loop(playing && IsMusicOn ? tones : null);
    }
}
