/*
 * Checks that a word in composition stays apart from the field's text, and that it ends up in the
 * right field however the composition ends. The constructor selects the first of two fields and
 * puts the caret between "a" and "b". The theory then composes "ni" there, presses keys that must
 * have no effect, and sends the events of one ending.
 */
using KX;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;

namespace Stage.Tests.Windows.Components;

/// <summary>Tests for typing Chinese, Japanese and Korean, where the system composes words from several keys.</summary>
public sealed class TextCompositionTests
{
    private readonly Driver driver = new();
    private readonly InputFieldComponent field;
    private int answers;

    private sealed class InputFieldsWindow : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Root(ui.Column(ui.InputField(), ui.InputField()));
    }

    public TextCompositionTests()
    {
        WindowSystem.Show<InputFieldsWindow>();
        field = WindowSystem.Current!.FindInChildren<InputFieldComponent>()!;
        field.Submitted += () => answers++;
        driver.Click(field);
        driver.Type("ab");
        driver.Key(Key.Left);
    }

    /// <summary>
    /// The events are functions of the field's centre, because its place isn't known until the
    /// window has been laid out.
    /// </summary>
    public static TheoryData<string, Func<Vector2, InputEvent[]>, string> Ends => new()
    {
        { "a word is chosen", _ => [Write("你")], "a你b" },
        { "the player has changed their mind", _ => [Compose("")], "ab" },
        { "the window loses the keys, and the system ends the word, too", _ => [new(InputKind.FocusLost), Compose(""), Write("ni")], "anib" },
        { "the player writes elsewhere", place => [Press(place + new Vector2(0, 70)), Write("ni")], "anib" },
        { "the player points at another place of the text", place => [Press(place + new Vector2(50, 0)), Write("ni")], "anib" },
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void KeysBelongToAWordUntilItEnds(string end, Func<Vector2, InputEvent[]> happened, string text)
    {
        driver.Send(Compose("ni"));
        // The word is visible in the description at the caret, but isn't part of the text yet.
        Assert.Equal(("ab", "input \"anib\""), (field.text, field.description));
        // During composition these keys belong to the system: they must not submit, delete, move
        // the caret, change the selected field or leave it.
        foreach (var key in new[] { Key.Enter, Key.Backspace, Key.Left, Key.Tab, Key.Escape }) driver.Key(key);
        Assert.Equal(("ab", 0, field), (field.text, answers, WindowInput.Selected));

        // All events arrive in one frame, so a press elsewhere comes just before the text. The
        // word still belongs to the first field, and the other one stays empty.
        driver.SendInSlowFrame(happened(field.placeOnStage.center));
        Assert.Equal((end, text), (end, field.text));
        Assert.All(field.parent!.FindAllInChildren<InputFieldComponent>().Skip(1), other => Assert.Equal("", other.text));
        // Some endings take the selection away from the field, so it is clicked again. The single
        // answer shows that Enter works once more.
        driver.Click(field);
        driver.Key(Key.Enter);
        Assert.Equal(1, answers);
    }

    private static InputEvent Compose(string word) => new(InputKind.Composing) { text = word, caret = word.Length };
    private static InputEvent Write(string text) => new(InputKind.Text) { text = text };
    private static InputEvent Press(Vector2 place) => new(InputKind.PointerDown) { position = place };
}
