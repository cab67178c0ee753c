using System.Text.Json;

namespace Stage.Sounds;

/// <summary>
/// A piece of music: parts that play sounds as notes, each going round and round for itself. Read from a file below
/// content/sounds/music.
/// </summary>
public sealed record Score
{
    public float volume { get; init; } = 1;

    /// <summary>Seconds from one step to the next.</summary>
    public float step { get; init; } = 0.5f;

    public required ScorePart[] parts { get; init; }

    /// <summary>Throws <see cref="JsonException"/> when the file holds no music.</summary>
    public static Score Read(string file)
    {
        var score = ContentFile.Read<Score>(file);
        if (score.step <= 0 || score.parts.Any(part => part.every <= 0)) throw new JsonException("Its times make no sense");
        if (score.parts.Length == 0 || score.parts.Any(part => part.steps.Length == 0)) throw new JsonException("Nothing is played in it");
        return score;
    }
}

/// <summary>What one instrument plays.</summary>
public sealed record ScorePart
{
    private const string Keys = "C D EF G A B";

    /// <summary>Sounds as written when it plays the middle C.</summary>
    public required string sound { get; init; }

    public float volume { get; init; } = 1;

    /// <summary>Where it sits: from -1, on the left, to 1.</summary>
    public float side { get; init; }

    /// <summary>So many steps of the piece lie between two of its own.</summary>
    public float every { get; init; } = 1;

    /// <summary>How probable it is that it plays along in the next round, from 0 to 1.</summary>
    public float chance { get; init; } = 1;

    /// <summary>It plays only in moments of tension.</summary>
    public bool tense { get; init; }

    /// <summary>Its notes last until the next ones begin, as long as the sound does.</summary>
    public bool legato { get; init; }

    /// <summary>Lines of steps with spaces between them: "C4", "C4+E4" for two notes at once, or "." for none.</summary>
    public required string[] notes { get; init; }

    /// <summary>What begins at each step, in semitones above the middle C.</summary>
    internal int[][] steps
        => field ??= [.. notes.SelectMany(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Select(Parse)];

    private static int[] Parse(string step) => step == "." ? [] : [.. step.Split('+').Select(PitchOf)];

    private static int PitchOf(string note)
    {
        var key = note.Length == 2 ? Keys.IndexOf(note[0]) : -1;
        return key >= 0 && char.IsAsciiDigit(note[1]) ? key + 12 * (note[1] - '4') : throw new JsonException($"{note} is no note");
    }
}
