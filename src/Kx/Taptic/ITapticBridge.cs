namespace KX.Taptic;

/// <summary>The way to a device that can be felt.</summary>
public interface ITapticBridge
{
    /// <summary>A vibration of so many seconds; without duration or strength the named effect.</summary>
    void Play(TapticType type, float duration, float strength);

    bool IsSupported();
}
