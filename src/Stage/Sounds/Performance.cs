using KX.Content;
using KX.Engine;

namespace Stage.Sounds;

/// <summary>A piece of music being played, section by section, in a loop or once.</summary>
/// <param name="first">The index of the section to start with.</param>
internal sealed class Performance(SoundId piece, MusicScore score, SoundBank bank, int first = 0, bool isOnce = false)
{
    /// <summary>Random variation of the notes' volume, as with human players.</summary>
    private const float Liveliness = 0.2f;

    /// <summary>Seconds in which a legato note fades out when the next one starts.</summary>
    private const float Crossing = 1.2f;

    /// <summary>Like <see cref="Crossing"/>, but for parts that can play a note in every step, such as melodies.</summary>
    private const float MelodyCrossing = 0.08f;

    /// <summary>Seconds in which the notes of a fanfare fade out after its last bar.</summary>
    private const float Farewell = 1.5f;

    private readonly Player[] players = [.. score.parts.Select(part => new Player(part, score))];
    private readonly Room room = new();
    private int section = first;
    private int step;
    private int tension;

    /// <summary>The samples until the next step.</summary>
    private float pause;

    public SoundId piece { get; } = piece;

    /// <summary>
    /// The index of the section at which battle music continues after an interruption: the current section if less than half of it was played,
    /// otherwise the next one.
    /// </summary>
    public int nextSection => step < score.sections[section].chords.Length * score.bar / 2 ? section : (section + 1) % score.sections.Length;

    /// <summary>Whether the last note has faded out.</summary>
    public bool isOver => isPlayed && Array.TrueForAll(players, player => player.voices.Count == 0);

    private bool isPlayed => isOnce && section == score.sections.Length;

    /// <summary>Mixes the next samples into the buffer.</summary>
    public void AddTo(Span<float> output, float volume, Tap tap)
    {
        for (pause -= output.Length / 2; pause < 0 && !isPlayed; pause += score.step * Synthesizer.SampleRate) PlayStep();
        if (isPlayed && pause < 0) Array.ForEach(players, player => player.Finish(Farewell));
        Span<float> samples = stackalloc float[output.Length];
        samples.Clear();
        foreach (var player in players)
            for (var i = player.voices.Count - 1; i >= 0; i--)
                if (!tap.Mix(player.voices[i], samples, score.volume, volume)) player.voices.RemoveAt(i);
        room.Fill(samples, samples);
        for (var i = 0; i < output.Length; i++) output[i] += samples[i] * volume;
    }

    private void PlayStep()
    {
        var now = score.sections[section];
        if (step % score.bar == 0) tension = Sound.tension;
        if (step == 0)
            foreach (var player in players)
                if (player.part.legato && !player.isIn[section]) player.Finish(Crossing);
        foreach (var player in players)
            if (step % player.part.every == 0 && player.isIn[section]) Play(player, now.chords[step / score.bar]);
        if (++step < now.chords.Length * score.bar) return;
        step = 0;
        if (++section == score.sections.Length && !isOnce) section = 0;
    }

    private void Play(Player player, Chord chord)
    {
        var part = player.part;
        var tones = part.steps[step / part.every % part.steps.Length];
        if (tones.Length == 0 || tension < part.tense || tension > part.calm || GlobalRandom.Range(0f, 1f) >= part.chance) return;
        if (bank.Find(part.sound) is not { } sound) return;
        if (part.legato) player.Finish(part.every == 1 ? MelodyCrossing : Crossing);
        foreach (var pitchForChord in tones)
        {
            var volume = part.volume * (1 - GlobalRandom.Range(0, Liveliness));
            player.voices.Add(new PlayingSound(sound, MathF.Pow(2, pitchForChord(chord) / 12f), volume, part.side));
        }
    }

    private sealed class Player(InstrumentPart part, MusicScore score)
    {
        public readonly InstrumentPart part = part;
        public readonly bool[] isIn = [.. score.sections.Select(section => part.IsIn(section.name))];
        public readonly List<PlayingSound> voices = [];

        /// <param name="fading">Seconds until all current notes have faded out.</param>
        public void Finish(float fading) => voices.ForEach(playingSound => playingSound.End(fading));
    }
}
