using KX.Engine;

namespace Server;

/// <summary>
/// Runs requests of players where a newer request replaces the earlier ones. If a player sends too many, only the latest is run after a pause.
/// </summary>
internal sealed class RequestDebouncer(TimeProvider time, int perSecond, int atOnce)
{
    private readonly PlayerRateLimits playerRateLimits = new(time.GetMonotonicTime, perSecond, atOnce);
    private readonly TimeSpan pause = TimeSpan.FromSeconds(1.0 / perSecond);
    private readonly Dictionary<long, Action> waiting = [];

    /// <summary>Runs a request at once, or after a pause if the player has sent too many. A newer request replaces one that still waits.</summary>
    public void Do(long person, Action request)
    {
        lock (waiting)
        {
            var isFirst = !waiting.ContainsKey(person);
            if (!isFirst || !playerRateLimits.Take(person))
            {
                waiting[person] = request;
                if (isFirst) Task.Delay(pause, time).ContinueWith(_ => DoLast(person), TaskScheduler.Default)
                    .LogErrors("A delayed request of a player failed");
                return;
            }
        }
        request(); // outside of the lock, so that others needn't wait for it
    }

    private void DoLast(long person)
    {
        Action? request;
        lock (waiting)
        {
            playerRateLimits.Take(person);
            waiting.Remove(person, out request);
        }
        request!();
    }
}
