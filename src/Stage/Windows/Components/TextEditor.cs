using System.Globalization;

namespace Stage.Windows.Components;

/// <summary>The state of a text field: the text, the caret, and the selection between caret and anchor.</summary>
public sealed class TextEditor
{
    public string text { get; private set; } = "";

    /// <summary>The index of the character after the caret.</summary>
    public int caret { get; private set; }

    /// <summary>Where the selection began; equal to the caret if nothing is selected.</summary>
    public int anchor { get; private set; }

    public int maxLength { get; set; } = int.MaxValue;

    public int start => Math.Min(caret, anchor);
    public int end => Math.Max(caret, anchor);
    public string selection => text[start..end];

    /// <summary>Replaces the whole text, and moves the caret to its end.</summary>
    public void Set(string value)
    {
        text = Cut(value, maxLength);
        caret = anchor = text.Length;
    }

    /// <summary>Replaces the selection with as much of the text as <see cref="maxLength"/> allows. Line breaks become spaces.</summary>
    public void Insert(string value)
    {
        value = string.Concat(value.ReplaceLineEndings(" ").Where(letter => !char.IsControl(letter)));
        value = Cut(value, maxLength - (text.Length - selection.Length));
        var at = start;
        text = text[..at] + value + text[end..];
        caret = anchor = at + value.Length;
    }

    /// <summary>Removes the selection, or the letter before or after the caret.</summary>
    public void Delete(int direction)
    {
        if (start == end) MoveTo(Next(direction), true);
        Insert("");
    }

    /// <summary>
    /// Moves the caret one letter left or right. If there is a selection and <paramref name="select"/> is false, the caret goes to the end of the
    /// selection in that direction.
    /// </summary>
    public void Move(int direction, bool select)
    {
        if (select || start == end) MoveTo(Next(direction), select);
        else MoveTo(direction < 0 ? start : end, false);
    }

    public void MoveTo(int place, bool select)
    {
        caret = Math.Clamp(place, 0, text.Length);
        if (!select) anchor = caret;
    }

    public void SelectAll() => (anchor, caret) = (0, text.Length);

    /// <summary>The position one letter further in this direction. One visible letter can have several characters.</summary>
    private int Next(int direction)
    {
        if (direction > 0)
            return caret < text.Length ? caret + StringInfo.GetNextTextElementLength(text, caret) : caret;
        var before = StringInfo.ParseCombiningCharacters(text[..caret]);
        return before.Length > 0 ? before[^1] : 0;
    }

    private static string Cut(string value, int length)
    {
        if (value.Length <= length) return value;
        var fitting = 0;
        while (fitting + StringInfo.GetNextTextElementLength(value, fitting) is var next && next <= length) fitting = next;
        return value[..fitting];
    }
}
