using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>
/// Mixes all that sounds at the same time. A sound that is played again and again varies slightly in pitch, and the number of its voices is limited,
/// so that many at once stay pleasant.
/// </summary>
public sealed class Mixer(SoundBank bank)
{
    /// <summary>How much louder everything leaves the mixer than it was mixed, which leaves room for many at once.</summary>
    public const float Gain = 3.6f;

    private const int MostVoices = 32;
    private const int MostVoicesOfOneSound = 4;

    /// <summary>The most sounds of a crowd that wait at the same time.</summary>
    private const int MostWaiting = 6;

    /// <summary>The share of what sounds in a room that comes back from its walls.</summary>
    private const float Echo = 0.25f;

    /// <summary>Seconds after which the last echo has died away.</summary>
    private const float LongestEcho = 2;

    /// <summary>Seconds from silence to the full volume when the player changes it.</summary>
    private const float Turning = 0.15f;

    /// <summary>Values that are mixed at once; volumes change from one block to the next.</summary>
    private const int Block = 256;

    private readonly Lock gate = new(); // the sound device mixes on a thread of its own
    private readonly List<Voice> voices = [];
    private readonly Dictionary<RecordedSound, double> lastTimes = [];
    private readonly Music music = new(bank);
    private readonly Room room = new();
    private readonly Courtesy courtesy = new();
    private readonly Limiter limiter = new();
    private readonly Tap tap = new();
    private Fader background = new(1);
    private Fader effectsVolume = new(Sound.effectsVolume);
    private Fader musicVolume = new(Sound.musicVolume);
    private double time;
    private double silentAt;

    /// <summary>Whether the music steps back for a while, since much else is heard.</summary>
    public bool isMusicBehind => courtesy.isBehind;

    /// <summary>Hears of each sound that isn't heard though it was to be played, since too much sounds at once.</summary>
    public event Action<SoundId>? Dropped;

    /// <summary>Hears each sound by itself, as loud as it leaves the mixer.</summary>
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

    /// <summary>Lets the effects rest that are heard now, or go on where they were.</summary>
    public void PauseEffects(bool paused)
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.isResting = paused;
        }
    }

    /// <summary>Fills the buffer with what is heard next: values from -1 to 1, for the left and the right in turn.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var at = 0; at < output.Length; at += Block) AddTo(output[at..Math.Min(at + Block, output.Length)]);
        }
    }

    /// <summary>Plays a piece of music once, such as a fanfare. No other signal disturbs it.</summary>
    private void PlayOnce(SoundId piece, Score score)
    {
        lock (gate)
        {
            foreach (var voice in voices)
                if (voice.sound.recipe.leads) voice.End(0.3f);
            music.PlayOnce(piece, score);
        }
    }

    /// <summary>While a leading effect is heard, all others step back.</summary>
    private void AddTo(Span<float> block)
    {
        time += block.Length / 2.0 / Synthesizer.SampleRate;
        var isLed = voices.Exists(voice => voice.isHeard && voice.sound.recipe.leads);
        background.Go(isLed ? 0.6f : 1, isLed ? 0.15f : 1.5f, block);
        effectsVolume.Go(Sound.effectsVolume, Turning, block);
        musicVolume.Go(Sound.musicVolume, Turning, block);
        AddEffects(block);
        music.AddTo(block, musicVolume.height * courtesy.MakeWayFor(block), effectsVolume.height, tap);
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

    /// <summary>Ends the oldest voice of the same sound, or else the softest of all.</summary>
    /// <returns>Whether the new voice shall be heard.</returns>
    private bool MakeRoomFor(Voice voice)
    {
        var same = voices.FindAll(other => other.sound == voice.sound && !other.isResting && !other.isEnding);
        var apart = voice.sound.recipe.apart * GlobalRandom.Range(0.5f, 1.5f); // a steady rattle would hum
        if (same.Exists(other => !other.isWaiting && other.time < apart)) return voice.sound.recipe.isCrowd && Wait(voice, same);
        if (same.Count >= MostVoicesOfOneSound && same.Find(other => !other.isWaiting) is { } oldest) oldest.End();
        var heard = voices.FindAll(other => other.isHeard);
        if (heard.Count < MostVoices) return true;
        var softest = heard.MinBy(other => other.loudness)!;
        if (softest.loudness > voice.loudness) return false;
        softest.End();
        return true;
    }

    /// <summary>Lets a voice of a crowd wait a little, and softens it: blows fall one after the other, and some are struck farther away.</summary>
    private static bool Wait(Voice voice, List<Voice> same)
    {
        if (same.Count(other => other.isWaiting) >= MostWaiting) return false;
        voice.Wait(GlobalRandom.Range(0.03f, 0.75f), GlobalRandom.Range(0.6f, 1f));
        return true;
    }

    private static float Vary(float semitones) => MathF.Pow(2, GlobalRandom.Range(-semitones, semitones) / 12);
}
