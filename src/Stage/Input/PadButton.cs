namespace Stage.Input;

/// <summary>What a gamepad's maker has printed on the four buttons on the right.</summary>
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

/// <summary>Buttons of a gamepad by their place: South is the lowest of the four on the right.</summary>
public enum PadButton
{
    None, South, East, West, North, Up, Down, Left, Right, LeftShoulder, RightShoulder, LeftTrigger, RightTrigger,
    LeftStick, RightStick, Start, Back,
}
