/*
 * Runs short edits on a TextEditor and compares the text together with its caret or selection.
 * Each case starts with "village" and the caret at its end, and Shown turns the result into one
 * string. There the closing bracket is inserted before the opening one, since the reverse order
 * would shift its index.
 */
using Stage.Windows.Components;

namespace Stage.Tests.Windows.Components;

public class TextEditorTests
{
    private readonly TextEditor editor = new();

    /// <summary>The text with its selection in brackets, or with the caret as a bar.</summary>
    private string Shown => editor.start == editor.end
        ? editor.text.Insert(editor.caret, "|")
        : editor.text.Insert(editor.end, "]").Insert(editor.start, "[");

    public static TheoryData<string, Action<TextEditor>, string> Edits => new()
    {
        { "writes at the caret", e => { e.Move(-1, false); e.Insert("xy"); }, "villagxy|e" },
        { "selects with shift", e => { e.Move(-1, true); e.Move(-1, true); }, "villa[ge]" },
        { "writes over a selection", e => { e.MoveTo(0, true); e.Insert("X"); }, "X|" },
        { "backspace", e => e.Delete(-1), "villag|" },
        { "backspace at the start", e => { e.MoveTo(0, false); e.Delete(-1); }, "|village" },
        { "delete forwards", e => { e.MoveTo(0, false); e.Delete(1); }, "|illage" },
        { "delete a selection", e => { e.SelectAll(); e.Delete(-1); }, "|" },
        { "left leaves a selection at its start", e => { e.SelectAll(); e.Move(-1, false); }, "|village" },
        { "no more than there is room for", e => e.Insert("12345"), "village123|" },
        { "lines become one", e => e.Insert("a\nb\t"), "villagea b|" },
        { "a letter of several characters goes as one", e => { e.Insert("👍🏽"); e.Delete(-1); }, "village|" },
        { "and is not cut apart", e => { e.maxLength = 9; e.Insert("👍🏽"); }, "village|" },
    };

    [Theory]
    [MemberData(nameof(Edits))]
    public void EachEditChangesTextAndSelection(string what, Action<TextEditor> edit, string shown)
    {
        // The emoji takes four chars, so with "village" it needs 11, more than the usual 10. The
        // case that must not cut it apart sets 9 itself: two chars are left, enough for the thumb
        // without its skin tone, and yet nothing may be inserted.
        editor.maxLength = what.Contains("several") ? 20 : 10;
        editor.Set("village");
        edit(editor);
        // The name of the case is compared too, so that a failure shows which edit it was.
        Assert.Equal((what, shown), (what, Shown));
    }
}
