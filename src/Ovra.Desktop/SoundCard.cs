using Ovra.Platform;
using SoundFlow.Abstracts.Devices;
using SoundFlow.Backends.MiniAudio;
using SoundFlow.Components;
using SoundFlow.Enums;
using SoundFlow.Providers;
using SoundFlow.Structs;

namespace Ovra.Desktop;

/// <summary>Plays sounds, from a thread of its own. The sound card rests while nothing is heard.</summary>
sealed class SoundCard : ISpeaker
{
    static readonly AudioFormat Format = new()
    {
        Format = SampleFormat.F32,
        Channels = 1,
        Layout = ChannelLayout.Mono,
        SampleRate = Tones.PerSecond,
    };

    /// <summary>Sound libraries fill the terminal with complaints when there is none.</summary>
    public static bool IsThere { get; } =
        Directory.Exists("/proc/asound/card0")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } run
            && (File.Exists(run + "/pulse/native") || File.Exists(run + "/pipewire-0"));

    /// <summary>Between the sounds of a game the card stays awake.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    readonly HashSet<SoundPlayer> heard = [];
    Task work = Task.CompletedTask;
    MiniAudioEngine? engine;
    AudioPlaybackDevice? card;
    SoundPlayer? loop;
    int ended;
    bool isSilent = !IsThere;

    public void Play(Tones sound) => Do(() => Start(sound));

    public void Loop(Tones? sound) =>
        Do(() =>
        {
            if (loop != null)
                End(loop);
            loop = sound == null ? null : Start(sound, again: true);
        });

    void Do(Action what)
    {
        lock (heard)
            work = work.ContinueWith(
                _ =>
                {
                    if (!isSilent)
                        what();
                },
                TaskScheduler.Default
            );
    }

    SoundPlayer? Start(Tones sound, bool again = false)
    {
        if (card == null)
        {
            try
            {
                engine ??= new MiniAudioEngine();
                card = engine.InitializePlaybackDevice(null, Format);
                card.Start();
            }
            catch (Exception)
            {
                isSilent = true; // no sound card
                return null;
            }
        }
        var player = new SoundPlayer(engine!, Format, new RawDataProvider(sound.Samples, Tones.PerSecond)) { IsLooping = again };
        player.PlaybackEnded += (_, _) =>
        {
            if (!again)
                Do(() => End(player));
        };
        heard.Add(player);
        card.MasterMixer.AddComponent(player);
        player.Play();
        return player;
    }

    void End(SoundPlayer player)
    {
        if (!heard.Remove(player))
            return;
        // Not disposed: the sound card's thread may just be reading it, and there is nothing in it but memory.
        card!.MasterMixer.RemoveComponent(player);
        var last = ++ended;
        if (heard.Count == 0)
            Task.Delay(Patience)
                .ContinueWith(
                    _ =>
                        Do(() =>
                        {
                            if (last == ended && heard.Count == 0)
                                Rest();
                        }),
                    TaskScheduler.Default
                );
    }

    /// <summary>Some cards stay dumb when they are stopped and started again, so the next sound opens it anew.</summary>
    void Rest()
    {
        card?.Dispose();
        card = null;
    }
}
