namespace Server;

/// <summary>Work that is repeated regularly while it is needed. Not thread-safe: the owner has to lock it.</summary>
internal sealed class RepeatedWork(TimeProvider time, TimeSpan period)
{
    private ITimer? timer;

    public bool isOn => timer != null;

    /// <param name="isNeeded">Whether the work starts or goes on; otherwise it ends.</param>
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
