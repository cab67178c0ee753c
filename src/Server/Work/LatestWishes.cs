using KX.Engine;

namespace Server;

/// <summary>
/// Follows wishes that replace what somebody has wished before, such as whom they ask to play with them. They can change their mind as often as they
/// like, but only so often anything is done about it: what comes too early waits, and of all that waits only the last counts.
/// </summary>
internal sealed class LatestWishes(TimeProvider time, int perSecond, int atOnce)
{
    private readonly Allowances allowances = new(time.GetTimePassed, perSecond, atOnce);
    private readonly TimeSpan pause = TimeSpan.FromSeconds(1.0 / perSecond);
    private readonly Dictionary<long, Action> waiting = [];

    /// <summary>Does what somebody wishes at once, if it isn't too early.</summary>
    public void Do(long person, Action wish)
    {
        lock (waiting)
        {
            var isFirst = !waiting.ContainsKey(person);
            if (!isFirst || !allowances.Take(person))
            {
                waiting[person] = wish;
                if (isFirst) Task.Delay(pause, time).ContinueWith(_ => DoLast(person), TaskScheduler.Default)
                    .LogFaults("What somebody has wished in a hurry has failed");
                return;
            }
        }
        wish(); // outside of the lock, since nobody else waits for what it does
    }

    private void DoLast(long person)
    {
        Action? wish;
        lock (waiting)
        {
            allowances.Take(person);
            waiting.Remove(person, out wish);
        }
        wish!();
    }
}
