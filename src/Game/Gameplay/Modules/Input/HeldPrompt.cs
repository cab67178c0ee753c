using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Database.Input;
using VL2.UI.Prompts;

namespace VL2.Gameplay.Modules.Input;

/// <summary>
/// The button of a gamepad that has to be held before those for a row of things mean anything: once, in the middle of a line along the row. While
/// it is held each thing shows its own (<see cref="KeyPrompt"/>).
/// </summary>
internal static class HeldPrompt
{
    private const float SignHeight = 26, Line = 3.5f, Edge = 2.5f;

    /// <param name="action">What one of the row does.</param>
    public static void Draw(Painter painter, PlayerInput person, InputAction action, Vector2 from, Vector2 to)
    {
        var config = person.config;
        if (person.device != InputDevice.Gamepad || config.FindHeldMode(person.pad) != Mode.None) return;
        var button = config.GetModeButton(config.FindFirstModeForAction(action));
        if (button == PadButton.None) return;
        painter.Line([from, to], Theme.outline, Line + 2 * Edge);
        painter.Line([from, to], Theme.parchment, Line);
        PadSign.Draw(painter, button, (from + to) / 2, SignHeight, person.pad.faces);
    }
}
