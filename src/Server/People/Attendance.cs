using System.Collections.Concurrent;

namespace Server.People;

/// <summary>Who has the game open, as far as the server can tell: nobody says goodbye.</summary>
internal sealed class Attendance(Clock clock)
{
    /// <summary>Since somebody has called, in milliseconds.</summary>
    private const long LongestSilence = 5 * 60 * 1000;

    private readonly ConcurrentDictionary<long, long> calls = new();

    public void OnCall(long person) => calls[person] = clock.Now();

    public IEnumerable<long> FindPresent()
    {
        var earliest = clock.Now() - LongestSilence;
        foreach (var call in calls)
            if (call.Value >= earliest) yield return call.Key;
            else calls.TryRemove(call);
    }
}
