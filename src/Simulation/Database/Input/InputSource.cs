/*
 * Input devices as bits that can be combined: Any is 2 + 4 + 8 = 14.
 */
namespace VL2.Database.Input;

/// <summary>Kinds of input devices.</summary>
[Flags]
public enum InputSource
{
    None = 0,
    KeyboardAndMouse = 2,
    Joystick = 4,
    Touch = 8,
    Any = KeyboardAndMouse | Joystick | Touch,
}
