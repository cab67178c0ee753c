namespace Stage.Input;

/// <summary>
/// The word that somebody is composing. Chinese, Japanese and Korean take several keys for a sign, and the system makes text of them. Until then all
/// keys belong to it: Enter chooses a word, and arrows look for another one.
/// </summary>
public static class Composition
{
    /// <summary>Empty while nobody composes anything.</summary>
    public static string text { get; private set; } = "";

    /// <summary>Where in the word the player goes on: the number of letters before that place.</summary>
    public static int caret { get; private set; }

    /// <summary>Whether the game has taken the unfinished word in this frame. The system doesn't know that, and has to forget it.</summary>
    public static bool isTaken { get; private set; }

    internal static void BeginFrame() => isTaken = false;

    /// <returns>Whether the event is for the word alone.</returns>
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
        return happened.kind == InputKind.Composing || (happened.kind == InputKind.Text && isTaken); // the system ends the word as well
    }

    /// <summary>Ends it before the system does: the player goes elsewhere.</summary>
    internal static string Take()
    {
        var word = text;
        (text, isTaken) = ("", isTaken || word != "");
        return word;
    }

    internal static void Reset() => (text, isTaken) = ("", false);
}
