using KX.Content;

namespace Stage.Sounds;

/// <summary>
/// A piece of music while it is played. Its parts have rounds of different length, and some pause now and then, so it goes on for
/// hours and is hardly ever the same.
/// </summary>
internal sealed class Performance(SoundId piece, Score score, SoundBank bank)
{
    /// <summary>Nobody plays all notes alike: by so much their volume differs.</summary>
    private const float Liveliness = 0.2f;

    /// <summary>In so many seconds a note that is bound to the next one gives way to it.</summary>
    private const float Crossing = 1.5f;

    private readonly Random chance = new();
    private readonly Player[] players = [.. score.parts.Select(part => new Player(part))];
    private readonly Room room = new();

    public SoundId piece { get; } = piece;

    /// <summary>Adds what comes next to the buffer.</summary>
    public void AddTo(Span<float> output, float volume)
    {
        foreach (var player in players)
            for (player.pause -= output.Length / 2; player.pause < 0; player.pause += player.part.every * score.step * Synthesizer.SampleRate)
                PlayStep(player);
        Span<float> heard = stackalloc float[output.Length];
        heard.Clear();
        foreach (var player in players)
            for (var i = player.voices.Count - 1; i >= 0; i--)
                if (!player.voices[i].AddTo(heard, score.volume)) player.voices.RemoveAt(i);
        room.Fill(heard);
        for (var i = 0; i < output.Length; i++) output[i] += heard[i] * volume;
    }

    private void PlayStep(Player player)
    {
        var part = player.part;
        if (player.step == 0) player.joins = chance.NextSingle() < part.chance && (Sound.isTense || !part.tense);
        if (player.joins && part.steps[player.step] is { Length: > 0 } pitches) Play(player, pitches);
        player.step = (player.step + 1) % part.steps.Length;
    }

    private void Play(Player player, int[] pitches)
    {
        var part = player.part;
        if (bank.Find(part.sound) is not { } sound) return;
        if (part.legato) player.voices.ForEach(voice => voice.End(Crossing));
        foreach (var pitch in pitches)
        {
            var volume = part.volume * (1 - Liveliness * chance.NextSingle());
            player.voices.Add(new Voice(sound, MathF.Pow(2, pitch / 12f), volume, part.side));
        }
    }

    private sealed class Player(ScorePart part)
    {
        public readonly ScorePart part = part;
        public readonly List<Voice> voices = [];
        public int step;
        public bool joins;

        /// <summary>Until its next step, in samples.</summary>
        public float pause;
    }
}
