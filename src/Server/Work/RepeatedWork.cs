namespace Server;

/// <summary>
/// Work that is done again and again while there is something to look after. Whoever has it sees to it that nobody else switches it at the same time.
/// </summary>
internal sealed class RepeatedWork(TimeProvider time, TimeSpan period)
{
    private ITimer? timer;

    public bool isOn => timer != null;

    /// <param name="isNeeded">Whether it goes on, or begins. Otherwise, it ends.</param>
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
