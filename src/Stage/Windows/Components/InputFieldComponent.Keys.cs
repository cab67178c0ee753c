using Stage.Input;

namespace Stage.Windows.Components;

// Typing.
public partial class InputFieldComponent
{
    /// <summary>
    /// With a gamepad, left and right select another part instead of moving the caret, because players type on the on-screen keyboard.
    /// </summary>
    public override bool usesLeftRight => interactable && LastInputDevice.current != InputDevice.Gamepad;

    public override bool OnText(string text)
    {
        Edit(() => editor.Insert(text));
        return true;
    }

    public override bool OnKey(Key key, bool repeated)
    {
        if (key is Key.Left or Key.Right && !usesLeftRight && WindowInput.Selected == this) return false;
        var select = Keyboard.IsDown(Key.Shift);
        switch (key)
        {
            case Key.Left: editor.Move(-1, select); break;
            case Key.Right: editor.Move(1, select); break;
            case Key.Home: editor.MoveTo(0, select); break;
            case Key.End: editor.MoveTo(text.Length, select); break;
            case Key.Backspace: Edit(() => editor.Delete(-1)); break;
            case Key.Delete: Edit(() => editor.Delete(1)); break;
            case Key.Enter when !repeated: Submit(); break;
            case Key.A or Key.C or Key.X or Key.V when Keyboard.IsDown(Key.Control): UseClipboard(key); break;
            default: return key is >= Key.A and <= Key.Digit9 or Key.Space; // these also arrive as text events
        }
        sinceChange = 0;
        return true;
    }

    private void Submit()
    {
        EndEdit?.Invoke(text);
        Submitted?.Invoke();
    }

    private void UseClipboard(Key key)
    {
        if (key == Key.A) editor.SelectAll();
        if (key is Key.C or Key.X && editor.selection.Length > 0 && !isSecret) Clipboard.text = editor.selection;
        if (key == Key.X && !isSecret) Edit(() => editor.Insert(""));
        if (key == Key.V) Edit(() => editor.Insert(Clipboard.text));
    }

    private void Edit(Action change)
    {
        var before = text;
        change();
        sinceChange = 0;
        if (text != before) Changed?.Invoke(text);
    }
}
