using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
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

    /// <summary>For so long the system can do without more to play.</summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(2);

    private readonly Mixer mixer;
    private readonly GCHandle self;
    private SDL_AudioStream* stream;
    private bool hasEntered, isTold;
    private double nextLook;

    /// <summary>When the system has last wanted more to play.</summary>
    private long lastAsked;

    public SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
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
        if (hasEntered) stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
        Interlocked.Exchange(ref lastAsked, Stopwatch.GetTimestamp());
        var calm = isTold ? Calm * Stopwatch.GetElapsedTime(start).TotalSeconds : 0;
        if (stream != null) SDL_ResumeAudioStreamDevice(stream);
        else if (!isTold) Log.Warning($"There is no sound device, so everything is silent. {SDL_GetError()}");
        isTold = stream == null;
        if (isTold) nextLook = Frame.RealTime + Math.Max(Pause, calm);
    }

    public void Close()
    {
        SDL_DestroyAudioStream(stream);
        stream = null;
        if (hasEntered) SoundService.Leave();
    }

    public void Dispose()
    {
        Sound.Played -= Play;
        Sound.EffectsPaused -= mixer.PauseEffects;
        Close();
        self.Free();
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

    /// <summary>Called by the system, on a thread of its own, whenever it needs more to play.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint device, SDL_AudioStream* stream, int missing, int total)
    {
        var sounds = (SoundDevice)GCHandle.FromIntPtr(device).Target!;
        Interlocked.Exchange(ref sounds.lastAsked, Stopwatch.GetTimestamp());
        var samples = stackalloc float[512];
        for (; missing > 0; missing -= 512 * sizeof(float))
        {
            sounds.mixer.Mix(new Span<float>(samples, 512));
            SDL_PutAudioStreamData(stream, (nint)samples, 512 * sizeof(float));
        }
    }
}
