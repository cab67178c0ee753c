namespace Server;

/// <summary>Work that is repeated regularly while it is needed. Not thread-safe: callers have to use a lock or a queue.</summary>
internal sealed class RepeatedWork(TimeProvider time, TimeSpan period)
{
    private ITimer? timer;

    public bool isOn => timer != null;

    /// <param name="isNeeded">Whether the work has to be repeated. False ends it.</param>
    public void Set(bool isNeeded, Action work)
    {
        if (isNeeded) timer ??= time.CreateTimer(_ => work(), null, period, period);
        else
        {
            timer?.Dispose();
            timer = null;
        }
    }
}
