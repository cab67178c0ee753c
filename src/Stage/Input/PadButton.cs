namespace Stage.Input;

/// <summary>Buttons of a gamepad by their place: South is the lowest of the four on the right.</summary>
public enum PadButton
{
    None, South, East, West, North, Up, Down, Left, Right, LeftShoulder, RightShoulder, LeftTrigger, RightTrigger,
    LeftStick, RightStick, Start, Back,
}
