using System.Diagnostics;
using KX.Content;
using KX.Engine;
using SDL;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Plays the mixer's output. Without an output device everything is silent.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>Seconds between checks of the device.</summary>
    private const double Pause = 4;

    /// <summary>
    /// The minimum pause after repeated failures to open a device, as a multiple of the time that the last attempt took. The pause is long, because
    /// each attempt blocks the game.
    /// </summary>
    private const int RetryPauseFactor = 100;

    /// <summary>Milliseconds between checks of the buffer.</summary>
    private const int CheckInterval = 8;

    /// <summary>If the system requests no data for this long, the device counts as lost.</summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(2);

    private readonly Mixer mixer;
    private SDL_AudioStream* stream;
    private Thread? feeder;
    private volatile bool isOpen;
    private bool hasEntered, hasWarned;
    private double nextLook;

    /// <summary>When the system last requested data.</summary>
    private long lastRequestTime;

    public SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        Open();
        Sound.Played += Play;
        Sound.EffectsPaused += mixer.PauseEffects;
    }

    private bool isRequested => stream != null && Stopwatch.GetElapsedTime(Interlocked.Read(ref lastRequestTime)) < longestSilence;

    /// <summary>Whether the device has to be opened again. Checks this only every few seconds, and returns false in between.</summary>
    public bool IsLost()
    {
        if (Frame.RealTime < nextLook) return false;
        nextLook = Frame.RealTime + Pause;
        return !isRequested || !Exists();
    }

    public void Open()
    {
        var start = Stopwatch.GetTimestamp();
        hasEntered = AudioInitializer.Enter();
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Synthesizer.SampleRate };
        if (SDL_GetCurrentAudioDriver() == "pulseaudio") SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, PulseAudioCheck.Samples);
        if (hasEntered) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        SDL_ResetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES); // only for this device, not for those of the voice chat
        Interlocked.Exchange(ref lastRequestTime, Stopwatch.GetTimestamp());
        var calm = hasWarned ? RetryPauseFactor * Stopwatch.GetElapsedTime(start).TotalSeconds : 0;
        if (stream != null) Begin();
        else if (!hasWarned) Log.Warning($"There is no sound device, so everything is silent. {SDL_GetError()}");
        hasWarned = stream == null;
        if (hasWarned) nextLook = Frame.RealTime + Math.Max(Pause, calm);
    }

    public void Close()
    {
        if (!hasEntered) return;
        (hasEntered, isOpen) = (false, false);
        var (last, feeder) = ((nint)stream, this.feeder);
        stream = null;
        AudioInitializer.Leave(() =>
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

    /// <summary>
    /// Plays a sound, or drops it if the system has stopped requesting data. If such sounds were kept, they would all be heard at once when the
    /// system continues.
    /// </summary>
    private void Play(SoundId id, SoundPlace soundPlace)
    {
        if (isRequested) mixer.Play(id, soundPlace);
    }

    /// <summary>
    /// Whether the device still exists. When some sound services stop, SDL continues to request data, and only the device disappears.
    /// </summary>
    private bool Exists()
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

    /// <summary>
    /// Keeps the buffer filled until the device is closed. This has a thread of its own, because our code could block SDL's thread.
    /// </summary>
    private void Feed(SDL_AudioStream* stream)
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        var samples = stackalloc float[512];
        var bufferLength = new SoundBufferLength();
        while (isOpen)
        {
            for (var full = Measure(bufferLength, stream); SDL_GetAudioStreamQueued(stream) < full;)
            {
                Interlocked.Exchange(ref lastRequestTime, Stopwatch.GetTimestamp());
                mixer.Mix(new Span<float>(samples, 512));
                if (!SDL_PutAudioStreamData(stream, (nint)samples, 512 * sizeof(float))) break;
            }
            var start = Stopwatch.GetTimestamp();
            Thread.Sleep(CheckInterval);
            bufferLength.EnlargeFor(Stopwatch.GetElapsedTime(start).TotalSeconds);
        }
    }

    /// <returns>The number of bytes to keep in the buffer, not counting those that the system has already taken.</returns>
    private static int Measure(SoundBufferLength bufferLength, SDL_AudioStream* stream)
    {
        SDL_AudioSpec format;
        int count;
        var isKnown = SDL_GetAudioDeviceFormat(SDL_GetAudioStreamDevice(stream), &format, &count) && format.freq > 0;
        var taken = isKnown ? (float)count / format.freq : 0;
        return (int)(MathF.Max(bufferLength.seconds - taken, 1.5f * taken) * Synthesizer.SampleRate) * 2 * sizeof(float);
    }
}
