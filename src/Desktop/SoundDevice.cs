using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using KX.Engine;
using SDL;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Lets the mixer be heard. Without a device to play on everything stays silent.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    private readonly Mixer mixer;
    private readonly GCHandle self;
    private readonly SDL_AudioStream* stream;

    public SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Synthesizer.SampleRate };
        AlsaMessages.Silence();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
        if (stream == null)
        {
            Log.Warning($"There is no sound device, so everything is silent: {SDL_GetError()}");
            return;
        }
        SDL_ResumeAudioStreamDevice(stream);
        Sound.Played += mixer.Play;
        Sound.EffectsPaused += mixer.PauseEffects;
    }

    public void Dispose()
    {
        Sound.Played -= mixer.Play;
        Sound.EffectsPaused -= mixer.PauseEffects;
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        self.Free();
    }

    /// <summary>Called by the system, on a thread of its own, whenever it needs more to play.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint device, SDL_AudioStream* stream, int missing, int total)
    {
        var mixer = ((SoundDevice)GCHandle.FromIntPtr(device).Target!).mixer;
        var samples = stackalloc float[512];
        for (; missing > 0; missing -= 512 * sizeof(float))
        {
            mixer.Mix(new Span<float>(samples, 512));
            SDL_PutAudioStreamData(stream, (nint)samples, 512 * sizeof(float));
        }
    }
}
