namespace KX.Taptic;

/// <summary>What a touch feels like.</summary>
public enum TapticType
{
    Success,
    Warning,
    Failure,
    Light,
    Heavy,
}
