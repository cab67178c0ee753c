using System.Collections.Concurrent;
using KX.Engine;
using Server.Machines;

namespace Server.People;

/// <summary>
/// Who has the game open, by their last calls: nobody says goodbye, and a game needs no open line to play on. Who has one is known by the
/// <see cref="Social.Presence"/>.
/// </summary>
internal sealed class Attendance
{
    /// <summary>How long after their last call somebody still counts as present, in milliseconds.</summary>
    private const long LongestSilence = 5 * 60 * 1000;

    /// <summary>How long other servers hear of no further call, in milliseconds: they needn't know each one.</summary>
    private const long TimeBetweenWords = 60 * 1000;

    private readonly TimeProvider clock;
    private readonly OtherServers otherServers;
    private readonly ConcurrentDictionary<long, long> calls = new(), told = new();

    public Attendance(TimeProvider clock, OtherServers otherServers)
    {
        (this.clock, this.otherServers) = (clock, otherServers);
        otherServers.Hear<HasCalled>((_, call) => calls[call.person] = clock.GetTimePassed());
    }

    public void OnCall(long person)
    {
        var now = calls[person] = clock.GetTimePassed();
        if (told.TryGetValue(person, out var last) && now - last < TimeBetweenWords) return;
        told[person] = now;
        otherServers.Tell(new HasCalled(person));
    }

    public IEnumerable<long> FindPresent()
    {
        var earliest = clock.GetTimePassed() - LongestSilence;
        foreach (var call in calls)
            if (call.Value >= earliest) yield return call.Key;
            else if (calls.TryRemove(call)) told.TryRemove(call.Key, out _);
    }

    private sealed record HasCalled(long person);
}
