using Stage.Input;
using VL2.Database;
using VL2.Database.Input;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Which keys and gamepad buttons do what in a battle.</summary>
[SameEverywhere]
public sealed class InputConfig : DatabaseItem<InputConfig>
{
    public KeyboardItem[] keyboardsItems = [];
    public JoystickItem[] joystickItems = [];

    /// <summary>The key that does something; none where no key does it.</summary>
    public Key GetKeyboardButton(InputAction action) => keyboardsItems.FirstOrDefault(item => item.action == action).key;

    /// <summary>The gamepad's button that does something; none where no button does it, or not in this mode.</summary>
    public PadButton GetJoystickButton(InputAction action, Mode mode)
        => joystickItems.FirstOrDefault(item => item.action == action && item.activationMode == mode).button;

    /// <summary>The button that gives the others the meaning of a mode; none where the mode comes about by itself.</summary>
    public PadButton GetModeButton(Mode mode)
        => mode == Mode.None ? PadButton.None : joystickItems.FirstOrDefault(item => item.mode == mode).button;

    /// <summary>The first mode in which a button does something; none where no button does it in any mode.</summary>
    public Mode FindFirstModeForAction(InputAction action) => joystickItems.FirstOrDefault(item => item.action == action).activationMode;

    /// <summary>The mode of the button that is held; none while no button is held that gives the others another meaning.</summary>
    public Mode FindHeldMode(Pad pad)
        => joystickItems.FirstOrDefault(item => item.mode is not (Mode.None or Mode.UpgradeMenu) && pad.IsDown(item.button)).mode;

    public struct KeyboardItem
    {
        public InputAction action;
        public Key key;
    }

    public struct JoystickItem()
    {
        /// <summary>What the button does, unless it leads to another mode.</summary>
        public InputAction action;
        public Mode mode;

        /// <summary>The mode in which the button does so.</summary>
        public Mode activationMode = Mode.Default;
        public PadButton button;
    }
}
