using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.DeveloperConsole;

/// <summary>The developer console at the top of the screen. The game continues meanwhile, and can still be clicked.</summary>
internal sealed partial class ConsoleScreen : LayoutWindow
{
    private CommandConsole console = null!;

    /// <summary>The index in the command history, counted backwards; -1 for a new line.</summary>
    private int selectionIndex = -1;

    public ConsoleScreen() => isOverlay = letsPointerThrough = showsAtOnce = true;

    private InputFieldComponent field => Get<InputFieldComponent>()!;

    public void OnParametersPass(CommandConsole console) => this.console = console;

    public override void OnInit()
    {
        base.OnInit();
        field.Submitted += () => Enter(field.text);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        WindowInput.Select(field);
    }

    public void Enter(string line)
    {
        SetInputText("");
        selectionIndex = -1;
        console.Enter(line);
    }

    /// <summary>Writes a command into the input field without running it.</summary>
    public void SetInputText(string text)
    {
        field.text = text;
        WindowInput.Select(field);
    }

    /// <summary>Handles all keys, so that typing doesn't affect the game.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (key == Key.Escape) Hide();
        else if (key == Key.Up) Browse(1);
        else if (key == Key.Down) Browse(-1);
        else if (key == Key.Tab) Complete();
        return true;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        foreach (var (command, button) in buttons) button.active = command.needsButton;
    }

    private void Browse(int step)
    {
        if (selectionIndex + step < 0 || selectionIndex + step >= console.history.Count) return;
        selectionIndex += step;
        SetInputText(console.history[^(selectionIndex + 1)]);
    }

    /// <summary>Completes the last word as far as possible, and prints the possible words if there are several.</summary>
    private void Complete()
    {
        var words = field.text.Split(' ');
        var possible = console.table.Complete(words);
        if (possible.Count == 0) return;
        var certain = possible[0].Length;
        foreach (var word in possible) certain = int.Min(certain, possible[0].AsSpan().CommonPrefixLength(word));
        SetInputText(string.Join(' ', [.. words[..^1], possible[0][..certain]]) + (possible.Count == 1 ? " " : ""));
        if (possible.Count > 1) console.Print(string.Join("  ", possible));
    }
}
