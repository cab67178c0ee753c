using KX.Engine;
using SDL;
using Stage.Sounds;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The system's microphone and loudspeakers, for voice chat.</summary>
public sealed unsafe class VoiceChatDevice : IVoiceChatDevice, IDisposable
{
    /// <summary>While more than this many seconds of speech wait to be played, new speech is dropped, so that the delay doesn't grow.</summary>
    private const float LongestDelay = 0.4f;

    /// <summary>Seconds of silence before speech starts, as a buffer against late data.</summary>
    private const float Reserve = 0.08f;

    private SDL_AudioStream* microphone, speakers;

    /// <summary>Whether voice chat is active.</summary>
    public bool isOpen { get; private set; }

    public bool isListening
    {
        get;
        set
        {
            if (field == value || microphone == null) return;
            field = value;
            SDL_ClearAudioStream(microphone);
            if (value) SDL_ResumeAudioStreamDevice(microphone);
            else SDL_PauseAudioStreamDevice(microphone);
        }
    }

    public bool Open()
    {
        Close();
        isOpen = AudioInitializer.Enter();
        if (!isOpen) return false;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = VoiceChatHardware.SampleRate };
        microphone = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_RECORDING, &format, null, 0); // paused until isListening is set
        speakers = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (speakers != null) SDL_ResumeAudioStreamDevice(speakers);
        if (microphone != null) return true;
        Log.Warning($"There is no microphone: {SDL_GetError()}");
        return false;
    }

    public void Close()
    {
        if (!isOpen) return;
        isListening = false;
        var (last, lastSpeakers) = ((nint)microphone, (nint)speakers);
        microphone = speakers = null;
        isOpen = false;
        AudioInitializer.Leave(() =>
        {
            SDL_DestroyAudioStream((SDL_AudioStream*)last);
            SDL_DestroyAudioStream((SDL_AudioStream*)lastSpeakers);
        });
    }

    public int ReadSamples(Span<float> samples)
    {
        if (microphone == null) return 0;
        fixed (float* target = samples) return int.Max(0, SDL_GetAudioStreamData(microphone, (nint)target, samples.Length * sizeof(float)))
            / sizeof(float);
    }

    public void Play(ReadOnlySpan<float> samples)
    {
        if (speakers == null) return;
        var waiting = SDL_GetAudioStreamQueued(speakers) / (float)(sizeof(float) * VoiceChatHardware.SampleRate);
        if (waiting > LongestDelay) return;
        if (waiting == 0) Put(new float[(int)(Reserve * VoiceChatHardware.SampleRate)]);
        Put(samples);
    }

    public void Dispose() => Close();

    private void Put(ReadOnlySpan<float> samples)
    {
        fixed (float* source = samples) SDL_PutAudioStreamData(speakers, (nint)source, samples.Length * sizeof(float));
    }
}
