using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>
/// Mixes all that sounds at the same time. A sound that is played again and again varies slightly in pitch, and the
/// number of its voices is limited, so that many at once stay pleasant.
/// </summary>
public sealed class Mixer(SoundBank bank)
{
    /// <summary>
    /// How much louder everything leaves the mixer than its recipe says. Recipes leave room for many at once; with this a battle
    /// has about -18 dB, as loud as other games.
    /// </summary>
    public const float Gain = 3.6f;

    private const int MostVoices = 24;
    private const int MostVoicesOfOneSound = 4;

    /// <summary>Values that are mixed at once; volumes change from one block to the next.</summary>
    private const int Block = 256;

    private readonly Lock gate = new(); // the sound device mixes on a thread of its own
    private readonly List<Voice> voices = [];
    private readonly Music music = new(bank);
    private readonly Limiter limiter = new();
    private Fader background = new(1);
    private Fader stage = new(1);

    public void Play(SoundId id, Placing placing = default)
    {
        if (bank.Find(id) is not { } sound) return;
        lock (gate)
        {
            var voice = new Voice(sound, Vary(sound.recipe.variation), 1 - placing.distance, placing.side);
            if (MakeRoomFor(voice)) voices.Add(voice);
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

    /// <summary>While a leading effect is heard, all others step back.</summary>
    private void AddTo(Span<float> block)
    {
        var isLed = voices.Exists(voice => voice.isHeard && voice.sound.recipe.leads);
        background.Go(isLed ? 0.35f : 1, isLed ? 0.15f : 1.5f, block);
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var height = voices[i].sound.recipe.leads ? 1 : background.height;
            if (!voices[i].AddTo(block, Sound.effectsVolume * height)) voices.RemoveAt(i);
        }
        music.AddTo(block, Sound.musicVolume * MakeWayForEffects(block));
        foreach (ref var value in block) value *= Gain;
        limiter.Limit(block);
    }

    /// <summary>The music is always there, but steps back a little while much is heard.</summary>
    private float MakeWayForEffects(ReadOnlySpan<float> effects)
    {
        const float loud = 0.07f;
        var isLoud = effects.ContainsAnyExceptInRange(-loud, loud);
        stage.Go(isLoud ? 0.6f : 1, isLoud ? 0.25f : 2.5f, effects);
        return stage.height;
    }

    /// <summary>Of one sound the oldest voice gives way, of all together the softest.</summary>
    /// <returns>Whether the new voice shall be heard.</returns>
    private bool MakeRoomFor(Voice voice)
    {
        var heard = voices.FindAll(other => other.isHeard);
        var same = heard.FindAll(other => other.sound == voice.sound);
        var apart = voice.sound.recipe.apart * GlobalRandom.Range(0.5f, 1.5f); // a steady rattle would hum
        if (same.Exists(other => other.time < apart)) return false;
        if (same.Count >= MostVoicesOfOneSound) same[0].End();
        else if (heard.Count >= MostVoices)
        {
            var softest = heard.MinBy(other => other.volume)!;
            if (softest.volume > voice.volume) return false;
            softest.End();
        }
        return true;
    }

    private static float Vary(float semitones) => MathF.Pow(2, GlobalRandom.Range(-semitones, semitones) / 12);
}
