using Stage.Input;
using VL2.Database;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Which keys and gamepad buttons do what in a battle.</summary>
public sealed class InputConfig : DatabaseItem<InputConfig>
{
    public KeyboardItem[] keyboardsItems = [];
    public JoystickItem[] joystickItems = [];

    /// <summary>None where no key does it.</summary>
    public Key GetKeyboardButton(Action action) => keyboardsItems.FirstOrDefault(item => item.action == action).key;

    /// <summary>None where no button does it.</summary>
    public JoystickItem GetJoystickItem(Action action) => joystickItems.FirstOrDefault(item => item.action == action);

    /// <summary>The button that gives others another meaning while it is held; none while no such button is.</summary>
    public PadButton FindHeldButton(Pad pad) => joystickItems.FirstOrDefault(item => pad.IsDown(item.hold)).hold;

    public struct KeyboardItem
    {
        public Action action;
        public Key key;
    }

    public struct JoystickItem
    {
        public Action action;

        /// <summary>None, or another button that has to be held meanwhile.</summary>
        public PadButton hold;
        public PadButton button;
    }
}
