using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>
/// Mixes all that sounds at the same time. A sound that is played again and again varies slightly in pitch, and the
/// number of its voices is limited, so that many at once stay pleasant.
/// </summary>
public sealed class Mixer(SoundBank bank)
{
    private const int MostVoices = 24;
    private const int MostVoicesOfOneSound = 4;

    /// <summary>Values that are mixed at once; volumes change from one block to the next.</summary>
    private const int Block = 256;

    private readonly Lock gate = new(); // the sound device mixes on a thread of its own
    private readonly List<Voice> voices = new(MostVoices + 1);
    private readonly List<Voice> resting = [];
    private readonly Music music = new(bank);
    private Fader background = new(1);

    public void Play(SoundId id, Placing placing = default)
    {
        if (bank.Find(id) is not { } sound) return;
        lock (gate)
        {
            var voice = new Voice(sound, Vary(sound.recipe.variation), 1 - placing.distance, placing.side);
            if (HasRoomFor(voice)) voices.Add(voice);
        }
    }

    /// <summary>Lets the effects rest that are heard now, or go on where they were.</summary>
    public void PauseEffects(bool paused)
    {
        lock (gate)
        {
            var (from, to) = paused ? (voices, resting) : (resting, voices);
            to.AddRange(from);
            from.Clear();
        }
    }

    /// <summary>Fills the buffer with what is heard next: values from -1 to 1, for the left and the right in turn.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var rest = output; rest.Length > 0; rest = rest[Math.Min(Block, rest.Length)..]) Add(rest[..Math.Min(Block, rest.Length)]);
        }
        foreach (ref var value in output) value = Soften(value);
    }

    /// <summary>While a leading effect is heard, all others step back.</summary>
    private void Add(Span<float> block)
    {
        var isLed = voices.Exists(voice => voice.sound.recipe.leads);
        background.Go(isLed ? 0.35f : 1, isLed ? 0.15f : 1.5f, block);
        for (var i = voices.Count - 1; i >= 0; i--)
            if (!voices[i].AddTo(block, Sound.effectsVolume * (voices[i].sound.recipe.leads ? 1 : background.height))) voices.RemoveAt(i);
        music.AddTo(block, Sound.musicVolume);
    }

    /// <summary>Of one sound the oldest voice gives way, of all together the softest.</summary>
    private bool HasRoomFor(Voice voice)
    {
        var same = 0;
        Voice? oldest = null, softest = null;
        foreach (var other in voices)
        {
            if (other.isEnding) continue;
            if (softest == null || other.volume < softest.volume) softest = other;
            if (other.sound != voice.sound) continue;
            if (other.time < voice.sound.recipe.apart * GlobalRandom.Range(0.5f, 1.5f)) return false; // a steady rattle would hum
            oldest ??= other;
            same++;
        }
        if (same >= MostVoicesOfOneSound) oldest!.End();
        if (voices.Count < MostVoices) return true;
        if (voice.volume < softest?.volume) return false;
        softest?.End();
        return true;
    }

    private static float Vary(float semitones) => MathF.Pow(2, GlobalRandom.Range(-semitones, semitones) / 12);

    /// <summary>Leaves quiet moments alone and bends loud ones, instead of cutting them off.</summary>
    private static float Soften(float value)
    {
        const float knee = 0.6f;
        var loudness = MathF.Abs(value);
        if (loudness <= knee) return value;
        return MathF.CopySign(knee + (1 - knee) * MathF.Tanh((loudness - knee) / (1 - knee)), value);
    }
}
