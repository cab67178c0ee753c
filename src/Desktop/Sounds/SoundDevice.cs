using System.Diagnostics;
using KX.Content;
using KX.Engine;
using SDL;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Lets the mixer be heard. Without a device to play on everything stays silent.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>Seconds from one look at the device to the next.</summary>
    private const double Pause = 4;

    /// <summary>
    /// After a second try in vain the next one waits so many times as long as that took, since the game stands still meanwhile. The first one may
    /// only have come too early for a service that is still starting.
    /// </summary>
    private const int Calm = 100;

    /// <summary>Milliseconds from one look at the reserve to the next.</summary>
    private const int Nap = 8;

    /// <summary>For so long the system can do without more to play.</summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(2);

    private readonly Mixer mixer;
    private SDL_AudioStream* stream;
    private Thread? feeder;
    private volatile bool isOpen;
    private bool hasEntered, isTold;
    private double nextLook;

    /// <summary>When the system has last wanted more to play.</summary>
    private long lastAsked;

    public SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        Open();
        Sound.Played += Play;
        Sound.EffectsPaused += mixer.PauseEffects;
    }

    private bool isAsked => stream != null && Stopwatch.GetElapsedTime(Interlocked.Read(ref lastAsked)) < longestSilence;

    /// <summary>Whether nobody hears it, as after the sound service of the system has ended. It looks only every few seconds.</summary>
    public bool IsLost()
    {
        if (Frame.RealTime < nextLook) return false;
        nextLook = Frame.RealTime + Pause;
        return !isAsked || !IsThere();
    }

    public void Open()
    {
        var start = Stopwatch.GetTimestamp();
        hasEntered = SoundService.Enter();
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Synthesizer.SampleRate };
        if (SDL_GetCurrentAudioDriver() == "pulseaudio") SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, PulseAudio.Samples);
        if (hasEntered) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        SDL_ResetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES); // calls have devices of their own
        Interlocked.Exchange(ref lastAsked, Stopwatch.GetTimestamp());
        var calm = isTold ? Calm * Stopwatch.GetElapsedTime(start).TotalSeconds : 0;
        if (stream != null) Begin();
        else if (!isTold) Log.Warning($"There is no sound device, so everything is silent. {SDL_GetError()}");
        isTold = stream == null;
        if (isTold) nextLook = Frame.RealTime + Math.Max(Pause, calm);
    }

    public void Close()
    {
        if (!hasEntered) return;
        (hasEntered, isOpen) = (false, false);
        var (last, feeder) = ((nint)stream, this.feeder);
        stream = null;
        SoundService.Leave(() =>
        {
            feeder?.Join();
            SDL_DestroyAudioStream((SDL_AudioStream*)last);
        });
    }

    public void Dispose()
    {
        Sound.Played -= Play;
        Sound.EffectsPaused -= mixer.PauseEffects;
        Close();
    }

    /// <summary>Plays a sound, but only while the system asks for any: what nobody hears now would sound all at once later.</summary>
    private void Play(SoundId id, SoundPlace placing)
    {
        if (isAsked) mixer.Play(id, placing);
    }

    /// <summary>When some services end, the library goes on asking for what nobody hears, and only their device is gone.</summary>
    private bool IsThere()
    {
        var name = SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream));
        using var devices = SDL_GetAudioPlaybackDevices();
        for (var i = 0; i < devices?.Count; i++)
            if (SDL_GetAudioDeviceName(devices[i]) == name) return true;
        return false;
    }

    private void Begin()
    {
        isOpen = true;
        var stream = this.stream;
        feeder = new Thread(() => Feed(stream)) { Name = "Sounds", IsBackground = true };
        feeder.Start();
        SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Keeps the reserve full. The system takes from it on a thread of its own, which would wait with us if it had to call us.</summary>
    private void Feed(SDL_AudioStream* stream)
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        var samples = stackalloc float[512];
        var reserve = new SoundReserve();
        while (isOpen)
        {
            for (var full = Measure(reserve, stream); SDL_GetAudioStreamQueued(stream) < full;)
            {
                Interlocked.Exchange(ref lastAsked, Stopwatch.GetTimestamp());
                mixer.Mix(new Span<float>(samples, 512));
                if (!SDL_PutAudioStreamData(stream, (nint)samples, 512 * sizeof(float))) break;
            }
            var start = Stopwatch.GetTimestamp();
            Thread.Sleep(Nap);
            reserve.Outlast(Stopwatch.GetElapsedTime(start).TotalSeconds);
        }
    }

    /// <returns>
    /// The bytes of the reserve, but for what the system has taken already. It holds more where that is much at a time, or each time the end would be
    /// missing.
    /// </returns>
    private static int Measure(SoundReserve reserve, SDL_AudioStream* stream)
    {
        SDL_AudioSpec format;
        int count;
        var isKnown = SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(stream), &format, &count) && format.freq > 0;
        var taken = isKnown ? (float)count / format.freq : 0;
        return (int)(MathF.Max(reserve.seconds - taken, 1.5f * taken) * Synthesizer.SampleRate) * 2 * sizeof(float);
    }
}
