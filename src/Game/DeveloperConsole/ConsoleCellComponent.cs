using KX.Engine;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.DeveloperConsole;

/// <summary>One line of the console. A command runs again when it is pressed; with Control it comes back to be changed.</summary>
internal sealed class ConsoleCellComponent : TextComponent
{
    private readonly ConsoleScreen screen;
    private ShownLine line = new("");

    public ConsoleCellComponent(ConsoleScreen screen) => (this.screen, role, isForeign) = (screen, TextRole.Small, true);

    public override bool takesPointer => line.isCommand;

    public void SetLine(ShownLine line)
    {
        this.line = line;
        SetValue(line.text);
        color = line switch
        {
            { isCommand: true } => Theme.accent,
            { level: LogLevel.Error } => Theme.tooDear,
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
