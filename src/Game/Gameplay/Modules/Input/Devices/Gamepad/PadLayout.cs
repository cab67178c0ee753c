using Stage.Input;
using VL2.Database.Input;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What the buttons of the player's gamepad mean at this moment.</summary>
public sealed class PadLayout(PlayerInput person)
{
    /// <summary>A held button decides first, then what the player is about to do.</summary>
    public Mode mode => !person.root.isInFront ? Mode.Default
        : held != Mode.None ? held
        : person.skills.aim != null ? Mode.UseSkill
        : person.pointWithMenu != null ? Mode.UpgradeMenu : Mode.Default;

    private Mode held => person.config.FindHeldMode(person.pad);

    /// <summary>Whether a button does something of its own now, rather than what it does everywhere.</summary>
    public bool Takes(PadButton button) => held != Mode.None || FindItems(mode).Any(item => item.button == button);

    internal bool IsHeld(InputAction action) => FindItems(mode).Any(item => item.action == action && person.pad.IsDown(item.button));

    internal InputConfig.JoystickItem[] FindPressed(Mode mode) => [.. FindItems(mode).Where(item => person.pad.WentDown(item.button))];

    /// <summary>While nothing is held, a button that the mode doesn't use does what it always does.</summary>
    private IEnumerable<InputConfig.JoystickItem> FindItems(Mode mode)
    {
        var items = person.config.joystickItems;
        var own = items.Where(item => item.activationMode == mode);
        if (mode is not (Mode.UpgradeMenu or Mode.UseSkill)) return own;
        return own.Concat(items.Where(item => item.activationMode == Mode.Default && !own.Any(other => other.button == item.button)));
    }
}
