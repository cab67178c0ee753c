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

    /// <summary>The same sound twice within so many samples would only be louder.</summary>
    private const int ShortestDistance = Synthesizer.SampleRate / 30;

    private readonly Lock gate = new(); // the sound device mixes on a thread of its own
    private readonly List<Voice> voices = new(MostVoices + 1);
    private readonly List<Voice> resting = [];
    private Voice? music;

    public void Play(SoundId id)
    {
        if (bank.Find(id) is not { } sound) return;
        lock (gate)
        {
            if (sound.recipe.music) Replace(ref music, sound);
            else if (HasRoomFor(sound)) voices.Add(new Voice(sound, Vary(sound.recipe.variation)));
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

    /// <summary>Fills the buffer with what is heard next: one channel, values from -1 to 1.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].AddTo(output, Sound.effectsVolume)) voices.RemoveAt(i);
            music?.AddTo(output, Sound.musicVolume);
        }
        foreach (ref var value in output) value = Soften(value);
    }

    private static void Replace(ref Voice? music, SoundBank.Sample piece)
    {
        if (music?.sound != piece) music = new Voice(piece, 1);
    }

    /// <summary>Of one sound the oldest voice gives way; of all together the new one.</summary>
    private bool HasRoomFor(SoundBank.Sample sound)
    {
        var same = 0;
        Voice? oldest = null;
        foreach (var voice in voices)
        {
            if (voice.sound != sound || voice.isEnding) continue;
            if (voice.played < ShortestDistance) return false;
            oldest ??= voice;
            same++;
        }
        if (same >= MostVoicesOfOneSound) oldest!.End();
        return voices.Count < MostVoices;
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
