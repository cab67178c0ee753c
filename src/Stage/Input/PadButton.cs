namespace Stage.Input;

/// <summary>The labels on the four buttons on the right side of a gamepad.</summary>
public enum PadLabels
{
    Unknown,

    /// <summary>The lowest button is A.</summary>
    Letters,

    /// <summary>The lowest button is B.</summary>
    SwappedLetters,

    /// <summary>A cross, a circle, a square and a triangle.</summary>
    Shapes,
}

/// <summary>Gamepad buttons by position: South is the bottom one of the four on the right.</summary>
public enum PadButton
{
    None, South, East, West, North, Up, Down, Left, Right, LeftShoulder, RightShoulder, LeftTrigger, RightTrigger,
    LeftStick, RightStick, Start, Back,
}
