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
    static readonly AudioFormat Format = new() { Format = SampleFormat.F32, Channels = 1, Layout = ChannelLayout.Mono, SampleRate = Tones.PerSecond };

    readonly HashSet<SoundPlayer> heard = [];
    Task work = Task.CompletedTask;
    MiniAudioEngine? engine;
    AudioPlaybackDevice? card;
    SoundPlayer? loop;
    bool isSilent;

    public void Play(Tones sound) => Do(() => Start(sound));

    public void Loop(Tones? sound) => Do(() =>
    {
        if (loop != null) End(loop);
        loop = sound == null ? null : Start(sound, again: true);
    });

    void Do(Action what)
    {
        lock (heard) work = work.ContinueWith(_ => { if (!isSilent) what(); }, TaskScheduler.Default);
    }

    SoundPlayer? Start(Tones sound, bool again = false)
    {
        if (card == null)
        {
            try
            {
                engine = new MiniAudioEngine();
                card = engine.InitializePlaybackDevice(null, Format);
            }
            catch (Exception)
            {
                isSilent = true; // no sound card
                return null;
            }
        }
        var player = new SoundPlayer(engine!, Format, new RawDataProvider(sound.Samples, Tones.PerSecond)) { IsLooping = again };
        player.PlaybackEnded += (_, _) => { if (!again) Do(() => End(player)); };
        heard.Add(player);
        card.MasterMixer.AddComponent(player);
        if (!card.IsRunning) card.Start();
        player.Play();
        return player;
    }

    void End(SoundPlayer player)
    {
        card!.MasterMixer.RemoveComponent(player);
        player.Dispose();
        heard.Remove(player);
        if (heard.Count == 0) card.Stop();
    }
}
