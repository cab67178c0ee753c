using KX.Engine;

namespace KX;

/// <summary>A routine that yields this object waits until <see cref="keepWaiting"/> is false.</summary>
public abstract class WaitObject
{
    /// <summary>Asked once per frame, from the frame after the yield on.</summary>
    public abstract bool keepWaiting { get; }
}

/// <summary>Wakes the routine after a number of seconds in game time, counted from the creation of this object.</summary>
public sealed class WaitSeconds(float seconds) : WaitObject
{
    private readonly double end = Frame.GameTime + seconds;
    public override bool keepWaiting => Frame.GameTime < end;
}

/// <summary>
/// Wakes the routine after a number of real seconds, regardless of <see cref="Frame.TimeScale"/>, counted from the creation of this object.
/// </summary>
public sealed class WaitRealSeconds(float seconds) : WaitObject
{
    private readonly double end = Frame.RealTime + seconds;
    public override bool keepWaiting => Frame.RealTime < end;
}
