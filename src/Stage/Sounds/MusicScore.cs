using System.Text.Json;

namespace Stage.Sounds;

/// <summary>
/// A piece of music: a sequence of sections, and the parts that play in them. Read from a file in content/sounds/music. The README in content/sounds
/// explains all values.
/// </summary>
public sealed record MusicScore
{
    public float volume { get; init; } = 1;

    /// <summary>Seconds per step.</summary>
    public float step { get; init; } = 0.5f;

    /// <summary>Steps per bar.</summary>
    public int bar { get; init; } = 8;

    /// <summary>The names of the sections in playing order, separated by spaces.</summary>
    public string form { get; init; } = "A";

    /// <summary>The chords of each section, one per bar and separated by spaces. The keys are the names of the sections.</summary>
    public required IReadOnlyDictionary<string, string> chords { get; init; }

    /// <summary>
    /// Whether the piece continues where it stopped when it is played again, instead of starting over. Battle music continues at the start of a
    /// section.
    /// </summary>
    public bool goesOn { get; init; }

    public required InstrumentPart[] parts { get; init; }

    /// <summary>The time in seconds that it takes to play all sections once.</summary>
    public float seconds => sections.Sum(section => section.chords.Length) * bar * step;

    /// <summary>
    /// Whether some parts play only in tense moments of a battle. After an interruption, such a piece continues at the start of a section, because a
    /// new battle must not start with the tension of the last one.
    /// </summary>
    public bool isOfBattle => parts.Any(part => part.tense > 0);

    /// <summary>Whether the piece is short and played once, like a sound. All other music loops.</summary>
    public bool isFanfare => seconds < 10;

    internal MusicSection[] sections
        => field ??= [.. SplitNames(form).Select(name => new MusicSection(name, Chord.ParseAll(chords.GetValueOrDefault(name, ""))))];

    /// <summary>Throws <see cref="JsonException"/> when the file holds no valid score.</summary>
    public static MusicScore Read(string file)
    {
        var score = SoundFileReader.Read<MusicScore>(file);
        if (score.step <= 0 || score.bar <= 0 || score.parts.Any(part => part.every <= 0))
            throw new JsonException("\"step\", \"bar\" and \"every\" must be above 0");
        if (score.sections.Length == 0 || score.sections.Any(section => section.chords.Length == 0))
            throw new JsonException("A section has no chords");
        if (score.parts.Length == 0 || score.parts.Any(part => part.steps.Length == 0))
            throw new JsonException("It has no parts, or a part without steps");
        return score;
    }

    internal static string[] SplitNames(string names) => names.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal sealed record MusicSection(string name, Chord[] chords);
}
