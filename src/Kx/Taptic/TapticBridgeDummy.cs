namespace KX.Taptic;

/// <summary>For machines where nothing can be felt.</summary>
public sealed class TapticBridgeDummy : ITapticBridge
{
    public void Play(TapticType type, float duration, float strength) { }
    public bool IsSupported() => false;
}
