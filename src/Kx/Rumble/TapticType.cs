namespace KX.Taptic;

/// <summary>The kinds of rumble effects.</summary>
public enum TapticType
{
    Success,
    Warning,
    Failure,
    Light,
    Heavy,
}
