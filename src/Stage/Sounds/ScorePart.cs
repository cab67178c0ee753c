namespace Stage.Sounds;

/// <summary>What one instrument plays in some sections of a piece, or in all.</summary>
public sealed record ScorePart
{
    /// <summary>The sound with which the part is played. As written it is a middle C.</summary>
    public required string sound { get; init; }

    /// <summary>The names of the sections in which it plays; none for all.</summary>
    public string sections { get; init; } = "";

    public float volume { get; init; } = 1;

    /// <summary>The player's seat: from -1, on the left, to 1.</summary>
    public float side { get; init; }

    /// <summary>How many steps of the piece lie between two of this part.</summary>
    public int every { get; init; } = 1;

    /// <summary>How probable it is that it plays a note, from 0 to 1.</summary>
    public float chance { get; init; } = 1;

    /// <summary>The part plays from this tension of a battle on, and up to <see cref="calm"/>.</summary>
    public int tense { get; init; }

    public int calm { get; init; } = Sound.MostTension;

    /// <summary>Whether each note lasts until the next one begins, as long as the sound does.</summary>
    public bool legato { get; init; }

    /// <summary>Notes of chords are taken from here on upwards.</summary>
    public string lowest { get; init; } = "C4";

    /// <summary>
    /// Lines of steps with spaces between them: "C4", "C4+E4" for two notes at once, or "." for none. "1" to "9" are those of the bar's chord, "b" is
    /// its bass and "f" its fifth. When all are played, they begin anew.
    /// </summary>
    public required string[] notes { get; init; }

    internal Tone[][] steps => field ??= [.. notes.SelectMany(Score.SplitNames).Select(step => ParseStep(step, Chord.ParseNote(lowest)))];

    internal bool IsIn(string section) => sections == "" || Score.SplitNames(sections).Contains(section);

    private static Tone[] ParseStep(string step, int lowest) => step == "." ? [] : [.. step.Split('+').Select(note => ParseTone(note, lowest))];

    private static Tone ParseTone(string note, int lowest) => note switch
    {
        "b" => chord => chord.GetBass(lowest),
        "f" => chord => chord.GetFifth(lowest),
        [>= '1' and <= '9' and var number] => chord => chord.GetNote(number - '0', lowest),
        _ => FindTone(Chord.ParseNote(note)),
    };

    private static Tone FindTone(int pitch) => _ => pitch;

    /// <summary>Which pitch sounds above a chord, in semitones above the middle C.</summary>
    internal delegate int Tone(Chord chord);
}
