namespace Stage.Sounds;

/// <summary>What one instrument plays in some or all sections of a piece.</summary>
public sealed record InstrumentPart
{
    /// <summary>The sound used as the instrument. The pitch of its recipe counts as middle C.</summary>
    public required string sound { get; init; }

    /// <summary>The names of the sections in which the part plays; empty for all.</summary>
    public string sections { get; init; } = "";

    public float volume { get; init; } = 1;

    /// <summary>The stereo position, from -1 on the left to 1 on the right.</summary>
    public float side { get; init; }

    /// <summary>The length of one step of this part, in steps of the piece.</summary>
    public int every { get; init; } = 1;

    /// <summary>The probability that a note is played, from 0 to 1.</summary>
    public float chance { get; init; } = 1;

    /// <summary>The lowest tension of a battle at which the part plays. The highest is <see cref="calm"/>.</summary>
    public int tense { get; init; }

    public int calm { get; init; } = Sound.MaxTension;

    /// <summary>Whether each note fades out when the next one starts, instead of ringing on.</summary>
    public bool legato { get; init; }

    /// <summary>The lowest pitch for notes taken from chords.</summary>
    public string lowest { get; init; } = "C4";

    /// <summary>
    /// What the part plays in each step, with spaces between the steps: "C4" for a note, "C4+E4" for two notes at once, or "." for none. "1" to "9"
    /// are notes of the bar's chord, "b" is its bass and "f" its fifth. After the last step the part starts over.
    /// </summary>
    public required string[] notes { get; init; }

    internal PitchForChord[][] steps
        => field ??= [.. notes.SelectMany(MusicScore.SplitNames).Select(step => ParseStep(step, Chord.ParseNote(lowest)))];

    internal bool IsIn(string section) => sections == "" || MusicScore.SplitNames(sections).Contains(section);

    private static PitchForChord[] ParseStep(string step, int lowest)
        => step == "." ? [] : [.. step.Split('+').Select(note => ParsePitch(note, lowest))];

    private static PitchForChord ParsePitch(string note, int lowest) => note switch
    {
        "b" => chord => chord.GetBass(lowest),
        "f" => chord => chord.GetFifth(lowest),
        [>= '1' and <= '9' and var number] => chord => chord.GetNote(number - '0', lowest),
        _ => FindPitch(Chord.ParseNote(note)),
    };

    private static PitchForChord FindPitch(int pitch) => _ => pitch;

    /// <summary>Returns the pitch to play over a chord, in semitones above middle C.</summary>
    internal delegate int PitchForChord(Chord chord);
}
