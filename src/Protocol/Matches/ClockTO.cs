namespace VL2.ServerApi;

/// <summary>Who plays with nobody but computer players can stop the time, and they wait.</summary>
public sealed class ClockTO : ModelTO
{
    /// <summary>The time of the first tick, moved by all pauses so far.</summary>
    public long gameStartTime;
    public bool isPaused;
}
