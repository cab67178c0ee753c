using KX.Engine;

namespace Server;

/// <summary>
/// Runs requests that replace earlier ones of the same player, such as whom they invite into their team. Players can change their minds as often as
/// they like, but only some requests per second are run. The others wait, and only the latest of them is run.
/// </summary>
internal sealed class LatestWishes(TimeProvider time, int perSecond, int atOnce)
{
    private readonly Allowances allowances = new(time.GetTimePassed, perSecond, atOnce);
    private readonly TimeSpan pause = TimeSpan.FromSeconds(1.0 / perSecond);
    private readonly Dictionary<long, Action> waiting = [];

    /// <summary>Runs a request at once, or a little later if the player has sent too many.</summary>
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
        wish(); // outside of the lock, so that others needn't wait for it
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
