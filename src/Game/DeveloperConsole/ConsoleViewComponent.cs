using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.DeveloperConsole;

/// <summary>The output of the console. The height of each line depends on its text.</summary>
internal sealed class ConsoleViewComponent(CommandConsole console) : ListViewComponent
{
    private const float HeightPadding = 8;

    private int shownChanges = -1;

    protected override float GetRowHeight(int row)
        => Fonts.Layout(console.lines[row].text, Theme.small, size.x - barRoom).size.y + HeightPadding;

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (shownChanges == console.changes || size.x <= 0) return;
        shownChanges = console.changes;
        SetItems<ConsoleCellComponent>(console.lines.Count, (cell, row) => cell.SetLine(console.lines[row]));
        window?.UpdateLayout();
        normalizedPosition = default;
    }
}

/// <summary>
/// A line of the output. A click on a command runs it again. With Control, the click copies the command to the input field instead.
/// </summary>
internal sealed class ConsoleCellComponent : TextComponent
{
    private readonly ConsoleScreen screen;
    private ConsoleOutputLine line = new("");

    public ConsoleCellComponent(ConsoleScreen screen) => (this.screen, role, isPlainText) = (screen, TextRole.Small, true);

    public override bool takesPointer => line.isCommand;

    public void SetLine(ConsoleOutputLine line)
    {
        this.line = line;
        SetValue(line.text);
        color = line switch
        {
            { isCommand: true } => Theme.accent,
            { level: LogLevel.Error } => Theme.tooExpensive,
            { level: LogLevel.Warning } => Theme.parchment,
            _ => Theme.chalk,
        };
    }

    public override bool OnPointerClicked(PointerEvent click)
    {
        if (Keyboard.IsDown(Key.Control)) screen.SetInputText(line.text);
        else screen.Enter(line.text);
        return true;
    }
}
