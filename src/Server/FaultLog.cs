using KX.Engine;

namespace Server;

/// <summary>
/// Writes into the log what has gone wrong. The same again is only counted for a while, or somebody who has found a fault could fill the disk.
/// </summary>
internal sealed class FaultLog(TimeProvider clock)
{
    /// <summary>For how many milliseconds the same fault is only counted.</summary>
    private const long Pause = 60_000;

    private readonly Dictionary<string, Fault> faults = [];

    /// <param name="what">What has gone wrong. Nobody else can choose it, so that there are never many.</param>
    public void Write(string what, Exception error)
    {
        if (Count($"{what} {error.GetType()} {error.TargetSite}") is { } before) Log.Error(Tell(what, before), error);
    }

    /// <summary>Writes what is no fault of the server, such as a changed game.</summary>
    /// <param name="example">What has happened now.</param>
    public void Warn(string what, string example)
    {
        if (Count(what) is { } before) Log.Warning($"{Tell(what, before)}: {example}");
    }

    /// <returns>How often it has happened since it was written; null if that isn't long ago.</returns>
    private int? Count(string key)
    {
        var now = clock.GetDate();
        lock (faults)
        {
            var fault = faults.GetValueOrDefault(key);
            if (fault != null && now - fault.written is >= 0 and < Pause) // the clock can have been set back
            {
                fault.count++;
                return null;
            }
            faults[key] = new() { written = now };
            return fault?.count ?? 0;
        }
    }

    private static string Tell(string what, int before)
        => before == 0 ? what : $"{what}, and {before} times more since the last one that stands here";

    private sealed class Fault
    {
        public long written;
        public int count;
    }
}
