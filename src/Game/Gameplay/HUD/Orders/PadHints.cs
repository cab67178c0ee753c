using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Modules.Input;
using VL2.UI.Prompts;
using Mode = VL2.Database.Input.Mode;

namespace VL2.Gameplay.HUD;

/// <summary>
/// What a gamepad can do in the match at this moment and no board says: between the boards, where there is room for it. Each line is a button.
/// </summary>
internal sealed class PadHints(PlayerInput controls) : WindowComponent
{
    private const float SignHeight = 22, RowHeight = 23, Edge = 4;

    public override string? description => prompts.Length > 0 ? $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}" : null;

    private Prompt[] prompts => controls.device != InputDevice.Gamepad ? [] : controls.joystick.layout.mode switch
    {
        Mode.Default
            => [new("Prompt|Village", PadButton.LeftStick), new("Prompt|Send", Find(Mode.UnitsMove)), new("Prompt|Build", Find(Mode.UpgradeMenu))],
        Mode.UnitsMove
            => [new("Prompt|Target", PadButton.LeftStick),
                new("Prompt|Go", controls.config.GetJoystickButton(Database.Input.Action.Percent100, Mode.UnitsMove))],
        Mode.UseSkill
            => [new("Prompt|Aim", PadButton.LeftStick),
                new("Prompt|Cast", controls.config.GetJoystickButton(Database.Input.Action.ActivateCurrentSkill, Mode.UseSkill)),
                new("Prompt|PutAway", PadButton.East)],
        Mode.UpgradeMenu => [new("Prompt|Back", PadButton.East)],
        _ => [],
    };

    protected override void Draw(Painter painter)
    {
        var shown = prompts;
        if (shown.Length == 0 || shown.Max(prompt => prompt.Measure(SignHeight)) > size.x) return;
        var y = size.y - Edge - RowHeight * (shown.Length - 0.5f);
        foreach (var prompt in shown)
        {
            (prompt with { pad = controls.pad }).Draw(painter, new(0, y), SignHeight);
            y += RowHeight;
        }
    }

    private PadButton Find(Mode mode) => controls.config.GetModeButton(mode);
}
