namespace VL2.Gameplay.Modules.Triggers;

/// <summary>A timer of a script.</summary>
public struct TriggerTimer
{
    /// <summary>The seconds left.</summary>
    public float time;
    public float duration;
    public bool isStarted;

    /// <summary>Whether the timer has run out.</summary>
    public bool isArrived;

    public override readonly string ToString() => isStarted ? $"{time:0.0} seconds left" : isArrived ? "has run out" : "rests";

    internal void AdvanceTick(float deltaTime)
    {
        if (!isStarted) return;
        time -= deltaTime;
        if (time <= 0) (time, isStarted, isArrived) = (0, false, true);
    }
}

/// <summary>Names a timer of its script.</summary>
internal interface ITriggerTimer
{
    string timerName { get; }
}

/// <summary>Names a value of its script.</summary>
internal interface ITriggerValue
{
    string valueName { get; }
}
