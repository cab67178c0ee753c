using System.Text.Json;

namespace Stage.Sounds;

/// <summary>
/// A piece of music: sections that follow each other, and parts that play in them. Read from a file below content/sounds/music, whose values its
/// README explains.
/// </summary>
public sealed record Score
{
    public float volume { get; init; } = 1;

    /// <summary>Seconds from one step to the next.</summary>
    public float step { get; init; } = 0.5f;

    /// <summary>How many steps make a bar.</summary>
    public int bar { get; init; } = 8;

    /// <summary>The names of its sections in their order, with spaces between them. After the last comes the first.</summary>
    public string form { get; init; } = "A";

    /// <summary>A chord for each bar of a section, by the section's name.</summary>
    public required IReadOnlyDictionary<string, string> chords { get; init; }

    /// <summary>
    /// Whether this piece goes on where it was after another one, instead of from its beginning. A battle begins with a whole section.
    /// </summary>
    public bool goesOn { get; init; }

    public required ScorePart[] parts { get; init; }

    /// <summary>Seconds until the beginning returns.</summary>
    public float seconds => sections.Sum(section => section.chords.Length) * bar * step;

    /// <summary>Whether some parts of the piece belong to moments of a battle. Then the next battle doesn't begin with those of the last.</summary>
    public bool isOfBattle => parts.Any(part => part.tense > 0);

    /// <summary>Whether the piece is short and played once, like a sound. All other music goes on for as long as a battle lasts.</summary>
    public bool isFanfare => seconds < 10;

    internal Section[] sections
        => field ??= [.. SplitNames(form).Select(name => new Section(name, Chord.ParseAll(chords.GetValueOrDefault(name, ""))))];

    /// <summary>Throws <see cref="JsonException"/> when the file holds no music.</summary>
    public static Score Read(string file)
    {
        var score = ContentFile.Read<Score>(file);
        if (score.step <= 0 || score.bar <= 0 || score.parts.Any(part => part.every <= 0)) throw new JsonException("Its times make no sense");
        if (score.sections.Length == 0 || score.sections.Any(section => section.chords.Length == 0))
            throw new JsonException("A section has no chords");
        if (score.parts.Length == 0 || score.parts.Any(part => part.steps.Length == 0)) throw new JsonException("Nothing is played in it");
        return score;
    }

    internal static string[] SplitNames(string names) => names.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal sealed record Section(string name, Chord[] chords);
}
