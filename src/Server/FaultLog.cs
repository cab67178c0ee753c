using KX.Engine;

namespace Server;

/// <summary>
/// Writes into the log what has gone wrong. The same again is only counted for a while, or somebody who has found a fault could fill the disk.
/// </summary>
internal sealed class FaultLog(Clock clock)
{
    /// <summary>In milliseconds.</summary>
    private const long Pause = 60_000;

    private readonly Dictionary<string, Fault> faults = [];

    /// <param name="what">Nobody else can choose it, so that there are never many.</param>
    public void Write(string what, Exception error)
    {
        var (now, key, count) = (clock.Now(), $"{what} {error.GetType()} {error.TargetSite}", 0);
        lock (faults)
        {
            var fault = faults.GetValueOrDefault(key);
            if (fault != null && now < fault.written + Pause)
            {
                fault.count++;
                return;
            }
            count = fault?.count ?? 0;
            faults[key] = new() { written = now };
        }
        Log.Error(count == 0 ? what : $"{what}, and {count} times more since the last one that stands here", error);
    }

    private sealed class Fault
    {
        public long written;
        public int count;
    }
}
