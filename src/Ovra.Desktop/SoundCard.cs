using Ovra.Platform;
using SoundFlow.Abstracts.Devices;
using SoundFlow.Backends.MiniAudio;
using SoundFlow.Backends.MiniAudio.Enums;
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
    public static bool IsThere => HasServer || Directory.Exists("/proc/asound/card0");

    static bool HasServer { get; } =
        Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { } run
            && (File.Exists(run + "/pulse/native") || File.Exists(run + "/pipewire-0"));

    /// <summary>Between the sounds of a game the card stays awake.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>In milliseconds. Sounds that had to wait so long are left out: they would all come at once.</summary>
    const int Late = 500;

    /// <summary>In milliseconds. When the card has taken nothing for so long, its sound server is gone or held back.</summary>
    const int Stuck = 1000;

    readonly HashSet<SoundPlayer> heard = [];
    Task work = Task.CompletedTask;
    MiniAudioEngine? engine;

    /// <summary>The sound system that was found first. While its server is away, the others would only complain in the terminal.</summary>
    MiniAudioBackend[]? system;
    AudioPlaybackDevice? card;
    Tones? music;
    SoundPlayer? loop;

    /// <summary>When the card last took some sound.</summary>
    long taken;
    int ended;
    bool isSilent = !IsThere;

    public void Play(Tones sound)
    {
        var wanted = Environment.TickCount64;
        Do(() =>
        {
            Wake();
            if (Environment.TickCount64 - wanted < Late)
                Start(sound);
        });
    }

    public void Loop(Tones? sound) =>
        Do(() =>
        {
            if (loop != null)
                End(loop);
            loop = null;
            music = sound;
            Wake();
        });

    void Do(Action what)
    {
        lock (heard)
            work = work.ContinueWith(_ => what(), TaskScheduler.Default);
    }

    /// <summary>Sees to it that the card takes sounds, and that the music is heard.</summary>
    void Wake()
    {
        if (card != null && Environment.TickCount64 - taken > Stuck)
        {
            heard.Clear();
            loop = null;
            Rest();
        }
        if (music != null)
            loop ??= Start(music, again: true);
    }

    SoundPlayer? Start(Tones sound, bool again = false)
    {
        if (isSilent)
            return null;
        if (card == null)
        {
            try
            {
                engine ??= new MiniAudioEngine(system);
                card = engine.InitializePlaybackDevice(null, Format);
                card.OnAudioProcessed += (_, _) => taken = Environment.TickCount64;
                taken = Environment.TickCount64;
                card.Start();
                system = [engine.ActiveBackend];
            }
            catch (Exception)
            {
                isSilent = true; // no sound card
                Rest();
                // There was one, so its server may just be starting again.
                if (system != null)
                    Task.Delay(Patience).ContinueWith(_ => Do(() => isSilent = false), TaskScheduler.Default);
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

    /// <summary>
    /// Some cards stay dumb when they are stopped and started again, so the next sound opens it anew. The engine goes with it: after a
    /// restart of the sound server it is good for nothing. Where there is no server it stays, since a new one complains in the terminal.
    /// </summary>
    void Rest()
    {
        card?.Dispose();
        card = null;
        if (!HasServer)
            return;
        engine?.Dispose();
        engine = null;
    }
}
