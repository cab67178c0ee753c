using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>Mixes sound effects and music. The number of effects playing at once is limited.</summary>
public sealed class Mixer(SoundBank bank)
{
    /// <summary>The factor by which the mix is amplified before the limiter.</summary>
    public const float Gain = 3.6f;

    private const int MaxVoices = 32;
    private const int MaxVoicesPerSound = 4;

    /// <summary>The most voices of one crowd sound that may wait for their start.</summary>
    private const int MaxWaiting = 6;

    /// <summary>The share of a sound with echo that is sent to the room's reverb.</summary>
    private const float Echo = 0.25f;

    /// <summary>Seconds until the last echo has faded.</summary>
    private const float LongestEcho = 2;

    /// <summary>Seconds from silence to the full volume when the player changes the volume.</summary>
    private const float Turning = 0.15f;

    /// <summary>Samples mixed in one step. Volumes change from step to step.</summary>
    private const int Block = 256;

    private readonly Lock gate = new(); // the sound device mixes on a thread of its own
    private readonly List<Voice> voices = [];
    private readonly Dictionary<RecordedSound, double> lastTimes = [];
    private readonly Music music = new(bank);
    private readonly Room room = new();
    private readonly Ducking ducking = new();
    private readonly Limiter limiter = new();
    private readonly Tap tap = new();
    private Fader background = new(1);
    private Fader effectsVolume = new(Sound.effectsVolume);
    private Fader musicVolume = new(Sound.musicVolume);
    private double time;
    private double silentAt;

    /// <summary>Whether the music is lowered because the effects are loud.</summary>
    public bool isMusicDucked => ducking.isDucking;

    /// <summary>Raised for each sound that is skipped, because it repeats too soon or too many sounds are playing.</summary>
    public event Action<SoundId>? Dropped;

    /// <summary>Registers a listener that receives the samples of each sound separately, at the volume before the limiter.</summary>
    public void Listen(Action<SoundId, ReadOnlySpan<float>> listener) => tap.heard += listener;

    public void Play(SoundId id, SoundPlace placing = default)
    {
        if (SoundBank.IsMusic(id))
        {
            if (bank.FindScore(id) is { } score) PlayOnce(id, score);
            return;
        }
        if (bank.Find(id) is not { } sound) return;
        lock (gate)
        {
            var hurries = sound.recipe.hurry > 0 && time - lastTimes.GetValueOrDefault(sound, double.MinValue) < sound.recipe.hurry;
            var voice = new Voice(sound, Vary(sound.recipe.variation), 1 - placing.distance, placing.side, hurries);
            lastTimes[sound] = time;
            if (MakeRoomFor(voice)) voices.Add(voice);
            else Dropped?.Invoke(id);
        }
    }

    /// <summary>Pauses or resumes all effects that are playing.</summary>
    public void PauseEffects(bool paused)
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.isPaused = paused;
        }
    }

    /// <summary>Fills the buffer with the next samples: interleaved stereo, from -1 to 1.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var at = 0; at < output.Length; at += Block) AddTo(output[at..Math.Min(at + Block, output.Length)]);
        }
    }

    /// <summary>Plays a piece of music once, such as a fanfare, and fades out effects whose recipe has <c>leads</c>.</summary>
    private void PlayOnce(SoundId piece, Score score)
    {
        lock (gate)
        {
            foreach (var voice in voices)
                if (voice.sound.recipe.leads) voice.End(0.3f);
            music.PlayOnce(piece, score);
        }
    }

    /// <summary>Mixes the next block. While an effect plays whose recipe has <c>leads</c>, effects without it are lowered.</summary>
    private void AddTo(Span<float> block)
    {
        time += block.Length / 2.0 / Synthesizer.SampleRate;
        var isLed = voices.Exists(voice => voice.isHeard && voice.sound.recipe.leads);
        background.Go(isLed ? 0.6f : 1, isLed ? 0.15f : 1.5f, block);
        effectsVolume.Go(Sound.effectsVolume, Turning, block);
        musicVolume.Go(Sound.musicVolume, Turning, block);
        AddEffects(block);
        music.AddTo(block, musicVolume.height * ducking.GetMusicVolume(block), effectsVolume.height, tap);
        foreach (ref var value in block) value *= Gain;
        limiter.Limit(block);
    }

    private void AddEffects(Span<float> block)
    {
        Span<float> inRoom = stackalloc float[block.Length];
        inRoom.Clear();
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var recipe = voices[i].sound.recipe;
            if (recipe.echoes) silentAt = time + LongestEcho;
            var volume = effectsVolume.height * (recipe.leads ? 1 : background.height);
            if (!tap.Mix(voices[i], recipe.echoes ? inRoom : block, volume)) voices.RemoveAt(i);
        }
        if (time > silentAt) return;
        for (var i = 0; i < block.Length; i++) block[i] += inRoom[i];
        room.Fill(inRoom, block, Echo);
    }

    /// <summary>Ends older or quieter voices if too many are playing.</summary>
    /// <returns>Whether the new voice may play.</returns>
    private bool MakeRoomFor(Voice voice)
    {
        var same = voices.FindAll(other => other.sound == voice.sound && !other.isPaused && !other.isEnding);
        var apart = voice.sound.recipe.apart * GlobalRandom.Range(0.5f, 1.5f); // repeats at regular intervals would hum
        if (same.Exists(other => !other.isWaiting && other.time < apart)) return voice.sound.recipe.isCrowd && Wait(voice, same);
        if (same.Count >= MaxVoicesPerSound && same.Find(other => !other.isWaiting) is { } oldest) oldest.End();
        var heard = voices.FindAll(other => other.isHeard);
        if (heard.Count < MaxVoices) return true;
        var softest = heard.MinBy(other => other.loudness)!;
        if (softest.loudness > voice.loudness) return false;
        softest.End();
        return true;
    }

    /// <summary>
    /// Delays a voice of a crowd sound by a random time and lowers its volume. Returns false if too many voices are already waiting.
    /// </summary>
    private static bool Wait(Voice voice, List<Voice> same)
    {
        if (same.Count(other => other.isWaiting) >= MaxWaiting) return false;
        voice.Wait(GlobalRandom.Range(0.03f, 0.75f), GlobalRandom.Range(0.6f, 1f));
        return true;
    }

    private static float Vary(float semitones) => MathF.Pow(2, GlobalRandom.Range(-semitones, semitones) / 12);
}
