namespace VL2.Managers.Multiplayer;

/// <summary>Limits how often the loading progress is sent to the other players.</summary>
internal sealed class LoadingProgressThrottle
{
    private const float Step = 0.05f;

    /// <summary>Milliseconds after which smaller steps are sent, too.</summary>
    private const long Pause = 500;

    private float lastValue = -1;
    private long lastTime;

    public bool IsDue(float value, bool completed, long now)
    {
        if (!completed && value - lastValue < Step && now - lastTime < Pause) return false;
        (lastValue, lastTime) = (value, now);
        return true;
    }
}
