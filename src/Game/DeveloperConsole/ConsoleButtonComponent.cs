using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.DeveloperConsole;

/// <summary>A few words to press: there are too many commands for buttons of the usual size.</summary>
internal sealed class ConsoleButtonComponent : TextComponent
{
    private readonly Action press;

    public ConsoleButtonComponent(string caption, Action press)
    {
        (this.press, role, color) = (press, TextRole.Small, Theme.accent);
        SetValue(caption);
    }

    public override bool takesPointer => true;

    public override bool OnPointerClicked(PointerEvent click)
    {
        press();
        return true;
    }
}
