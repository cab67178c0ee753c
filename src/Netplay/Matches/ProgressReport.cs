namespace VL2.Managers.Multiplayer;

/// <summary>Decides which steps of loading a match are worth telling the others.</summary>
internal sealed class ProgressReport
{
    private const float Step = 0.05f;

    /// <summary>In milliseconds. After that also smaller steps are news.</summary>
    private const long Pause = 500;

    private float lastValue = -1;
    private long lastTime;

    public bool IsNews(float value, bool completed, long now)
    {
        if (!completed && value - lastValue < Step && now - lastTime < Pause) return false;
        (lastValue, lastTime) = (value, now);
        return true;
    }
}
