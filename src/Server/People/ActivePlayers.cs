using System.Collections.Concurrent;
using KX.Engine;
using Server.Machines;

namespace Server.People;

/// <summary>
/// Knows who has called the server lately, and so may have the game open. For players with a connection see <see cref="Social.Presence"/>.
/// </summary>
internal sealed class ActivePlayers
{
    /// <summary>For how many milliseconds after their last call a player counts as present.</summary>
    private const long LongestSilence = 5 * 60 * 1000;

    /// <summary>How many milliseconds must pass until other servers are told of a player's next call. They needn't know every call.</summary>
    private const long TimeBetweenReports = 60 * 1000;

    private readonly TimeProvider clock;
    private readonly OtherServers otherServers;
    private readonly ConcurrentDictionary<long, long> calls = new(), lastReports = new();

    public ActivePlayers(TimeProvider clock, OtherServers otherServers)
    {
        (this.clock, this.otherServers) = (clock, otherServers);
        otherServers.Subscribe<HasCalled>((_, call) => calls[call.person] = clock.GetMonotonicTime());
    }

    public void OnCall(long person)
    {
        var now = calls[person] = clock.GetMonotonicTime();
        if (lastReports.TryGetValue(person, out var last) && now - last < TimeBetweenReports) return;
        lastReports[person] = now;
        otherServers.Send(new HasCalled(person));
    }

    public IEnumerable<long> FindPresent()
    {
        var earliest = clock.GetMonotonicTime() - LongestSilence;
        foreach (var call in calls)
            if (call.Value >= earliest) yield return call.Key;
            else if (calls.TryRemove(call)) lastReports.TryRemove(call.Key, out _);
    }

    private sealed record HasCalled(long person);
}
