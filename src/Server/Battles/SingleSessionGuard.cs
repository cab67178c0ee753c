using KX.Engine;
using Server.Machines;

namespace Server.Battles;

/// <summary>
/// Makes sure that nobody plays at two servers at once, which could bring rewards twice. A player who begins a search or a match at one server leaves
/// their search, match and room at all others.
/// </summary>
internal sealed class SingleSessionGuard
{
    private static readonly TimeSpan second = TimeSpan.FromSeconds(1);

    private readonly OtherServers otherServers;
    private readonly TimeProvider clock;
    private readonly Lock mutex = new();
    private long latest;

    public SingleSessionGuard(MatchServer server)
    {
        (otherServers, clock) = (server.gameServer.otherServers, server.gameServer.clock);
        otherServers.Subscribe<ComesToPlay>((from, begun) =>
        {
            Follow(begun.time);
            if (server.FindSession(begun.person) is { } session)
                Task.Run(() => Handle(session, begun.time, from)).LogErrors($"Player {begun.person} may be playing on two servers at once");
        });
        otherServers.Missed += () =>
        {
            foreach (var session in server.FindPlaying()) NotifyServers(session);
        };
    }

    /// <summary>
    /// The time at which a player begins a search or a match here, in milliseconds. It is later than all times that other servers have sent before,
    /// even if their clocks are ahead.
    /// </summary>
    public long GetBegin() => Follow(clock.GetUnixTime());

    /// <summary>Tells all other servers, or only one of them, that a player searches for a match or plays here.</summary>
    public void NotifyServers(Session session, int? to = null) => otherServers.Send(new ComesToPlay(session.person, session.begin), to);

    private async Task Handle(Session session, long time, int from)
    {
        // players who went elsewhere because this server was cut off mustn't lose for that, so OutageCleanup has to end their matches first
        while (otherServers.isCutOff) await Task.Delay(second, clock);
        if (!session.TryYield(time, from) && session.isBusy) NotifyServers(session, from); // that server may not know that the player is here
    }

    private long Follow(long time)
    {
        lock (mutex) return latest = long.Max(latest + 1, time);
    }

    private sealed record ComesToPlay(long person, long time);
}
