namespace Stage.Input;

/// <summary>The labels on the four buttons on the right.</summary>
public enum PadFaces
{
    Unknown,

    /// <summary>A is the lowest.</summary>
    Letters,

    /// <summary>B is the lowest.</summary>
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
