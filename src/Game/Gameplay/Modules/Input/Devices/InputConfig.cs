using Stage.Input;
using VL2.Database;
using VL2.Database.Input;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The assignment of keys and gamepad buttons to the actions in a battle.</summary>
[SameOnAllServers]
public sealed class InputConfig : DatabaseItem<InputConfig>
{
    public KeyboardItem[] keyboardsItems = [];
    public JoystickItem[] joystickItems = [];

    /// <summary>The key for an action; None if there is none.</summary>
    public Key GetKeyboardButton(InputAction action) => keyboardsItems.FirstOrDefault(item => item.action == action).key;

    /// <summary>The gamepad button for an action in this mode; None if there is none.</summary>
    public PadButton GetJoystickButton(InputAction action, Mode mode)
        => joystickItems.FirstOrDefault(item => item.action == action && item.activationMode == mode).button;

    /// <summary>The button that activates a mode; None if there is none.</summary>
    public PadButton GetModeButton(Mode mode)
        => mode == Mode.None ? PadButton.None : joystickItems.FirstOrDefault(item => item.mode == mode).button;

    /// <summary>The first mode in which a button triggers the action; None if there is none.</summary>
    public Mode FindFirstModeForAction(InputAction action) => joystickItems.FirstOrDefault(item => item.action == action).activationMode;

    /// <summary>The mode that lasts while its button is held; None if no such button is held.</summary>
    public Mode FindHeldMode(Pad pad)
        => joystickItems.FirstOrDefault(item => item.mode is not (Mode.None or Mode.UpgradeMenu) && pad.IsDown(item.button)).mode;

    public struct KeyboardItem
    {
        public InputAction action;
        public Key key;
    }

    public struct JoystickItem()
    {
        /// <summary>What the button does, unless it activates another mode.</summary>
        public InputAction action;
        public Mode mode;

        /// <summary>The mode in which the button has this function.</summary>
        public Mode activationMode = Mode.Default;
        public PadButton button;
    }
}
