using System.Text.Json;

namespace Stage.Sounds;

/// <summary>A chord of one bar: "C", "Am", "G/B" with another bass note, or "E5" without a third. Pitches are in semitones above middle C.</summary>
internal sealed class Chord
{
    private const string Keys = "C D EF G A B";
    private const int Octave = 12, Fifth = 7;

    private readonly int root;
    private readonly int bass;
    private readonly int[] notes;

    private Chord(string name)
    {
        var parts = name.Split('/');
        root = FindKey(parts[0][..1], name);
        bass = parts.Length == 1 ? root : FindKey(parts[1], name);
        notes = parts[0][1..] switch
        {
            "" => [root, root + 4, root + Fifth],
            "m" => [root, root + 3, root + Fifth],
            "5" => [root, root + Fifth],
            _ => throw new JsonException($"{name} is no chord"),
        };
    }

    /// <param name="names">Chord names, separated by spaces.</param>
    public static Chord[] ParseAll(string names) => [.. names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => new Chord(name))];

    /// <summary>Parses a note with its octave, such as C4.</summary>
    public static int ParseNote(string note)
        => note.Length == 2 && char.IsAsciiDigit(note[1]) ? FindKey(note[..1], note) + Octave * (note[1] - '4')
        : throw new JsonException($"{note} is no note");

    public int GetBass(int lowest) => Raise(bass, lowest);

    public int GetFifth(int lowest) => Raise(root + Fifth, lowest);

    /// <param name="number">The note's index in the chord, from 1 for the lowest. Numbers above the last note continue in the next octave.</param>
    public int GetNote(int number, int lowest)
    {
        var raised = notes.Select(note => Raise(note, lowest)).Order().ToArray();
        return raised[(number - 1) % raised.Length] + (number - 1) / raised.Length * Octave;
    }

    /// <summary>Moves a pitch to the lowest octave in which it isn't below the limit.</summary>
    private static int Raise(int pitch, int lowest) => lowest + ((pitch - lowest) % Octave + Octave) % Octave;

    private static int FindKey(string key, string name)
        => key.Length == 1 && key != " " && Keys.IndexOf(key[0]) is >= 0 and var found ? found : throw new JsonException($"{name} has no such key");
}
