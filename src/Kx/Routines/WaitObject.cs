using KX.Engine;

namespace KX;

/// <summary>What a routine yields to sleep until something has happened.</summary>
public abstract class WaitObject
{
    /// <summary>Asked once per frame, from the frame after the yield on.</summary>
    public abstract bool keepWaiting { get; }
}

/// <summary>Wakes the routine after so many seconds of game time. Counts from its creation.</summary>
public sealed class WaitSeconds(float seconds) : WaitObject
{
    private readonly double end = Frame.GameTime + seconds;
    public override bool keepWaiting => Frame.GameTime < end;
}

/// <summary>Wakes the routine after so many real seconds, regardless of <see cref="Frame.TimeScale"/>. Counts from its creation.</summary>
public sealed class WaitRealSeconds(float seconds) : WaitObject
{
    private readonly double end = Frame.RealTime + seconds;
    public override bool keepWaiting => Frame.RealTime < end;
}
