namespace Stage.Input;

/// <summary>
/// The word being composed in an input method. Chinese, Japanese and Korean need several keys per character. Until the word is finished, all keys
/// belong to the input method: Enter confirms a word, and the arrow keys pick another one.
/// </summary>
public static class Composition
{
    /// <summary>Empty while nothing is being composed.</summary>
    public static string text { get; private set; } = "";

    /// <summary>The cursor's position within the word.</summary>
    public static int caret { get; private set; }

    /// <summary>Whether the game has taken over the unfinished word in this frame. The system must then be told to discard it.</summary>
    public static bool isTaken { get; private set; }

    internal static void BeginFrame() => isTaken = false;

    /// <returns>Whether the event only concerns the composition.</returns>
    internal static bool Hear(in InputEvent happened)
    {
        switch (happened.kind)
        {
            case InputKind.KeyDown:
                return text != "";
            case InputKind.Composing when !isTaken:
                text = happened.text ?? "";
                caret = Math.Clamp(happened.caret, 0, text.Length);
                break;
            case InputKind.Text:
                text = "";
                break;
        }
        return happened.kind == InputKind.Composing || (happened.kind == InputKind.Text && isTaken); // the system also commits a word that was taken
    }

    /// <summary>Takes over the unfinished word before the system commits it, because the player has selected something else.</summary>
    internal static string Take()
    {
        var word = text;
        (text, isTaken) = ("", isTaken || word != "");
        return word;
    }

    internal static void Reset() => (text, isTaken) = ("", false);
}
