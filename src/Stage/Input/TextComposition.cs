namespace Stage.Input;

/// <summary>
/// The word being composed in an input method, as used for Chinese, Japanese and Korean. Until the word is finished, all keys belong to the input
/// method.
/// </summary>
public static class TextComposition
{
    /// <summary>Empty while nothing is being composed.</summary>
    public static string text { get; private set; } = "";

    /// <summary>The cursor's position within the word.</summary>
    public static int caret { get; private set; }

    /// <summary>
    /// Whether <see cref="Take"/> has ended the composition of a word in this frame. The system must then be told to discard the word.
    /// </summary>
    public static bool isTaken { get; private set; }

    internal static void BeginFrame() => isTaken = false;

    /// <returns>Whether the event only concerns the composition.</returns>
    internal static bool Handle(in InputEvent inputEvent)
    {
        switch (inputEvent.kind)
        {
            case InputKind.KeyDown:
                return text != "";
            case InputKind.Composing when !isTaken:
                text = inputEvent.text ?? "";
                caret = Math.Clamp(inputEvent.caret, 0, text.Length);
                break;
            case InputKind.Text:
                text = "";
                break;
        }
        return inputEvent.kind == InputKind.Composing || (inputEvent.kind == InputKind.Text && isTaken); // Take has already returned this word
    }

    /// <summary>Ends the composition and returns the unfinished word, without waiting for the system to commit it.</summary>
    internal static string Take()
    {
        var word = text;
        (text, isTaken) = ("", isTaken || word != "");
        return word;
    }

    internal static void Reset() => (text, isTaken) = ("", false);
}
