namespace KX.Taptic;

/// <summary>What a touch feels like.</summary>
public enum TapticType : byte
{
    None = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    Light = 4,
    Medium = 5,
    Heavy = 6,
    Vibrate = 7,
    Selection = 8,
    Curve = 9,
}
