using KX.Engine;
using Server.Machines;

namespace Server.Battles;

/// <summary>
/// Nobody plays at two servers at once, and earns twice. As at a single server the last wish counts: whoever looks for a match has left all that they
/// did before. So nobody is turned away, wherever they come from.
/// </summary>
internal sealed class OnePlace
{
    private static readonly TimeSpan second = TimeSpan.FromSeconds(1);

    private readonly OtherServers otherServers;
    private readonly TimeProvider clock;
    private readonly Lock access = new();
    private long latest;

    public OnePlace(MatchServer server)
    {
        (otherServers, clock) = (server.gameServer.otherServers, server.gameServer.clock);
        otherServers.Hear<ComesToPlay>((from, wish) =>
        {
            Follow(wish.time);
            if (server.FindSession(wish.person) is { } session)
                Task.Run(() => Hear(session, wish.time, from)).LogFaults($"{wish.person} may play at two servers");
        });
        otherServers.Missed += () =>
        {
            foreach (var session in server.FindPlaying()) Tell(session);
        };
    }

    /// <summary>
    /// The time at which somebody begins something here, in milliseconds. It is later than all of which others have told, also if the clocks of their
    /// machines are ahead.
    /// </summary>
    public long GetBegin() => Follow(clock.GetDate());

    /// <summary>Tells other servers that somebody looks for a match here, or comes into one.</summary>
    public void Tell(Session session, int? to = null) => otherServers.Tell(new ComesToPlay(session.person, session.begin), to);

    private async Task Hear(Session session, long time, int from)
    {
        // somebody who has gone on elsewhere because this server was away hasn't given up: first Awakening ends what they have left
        while (otherServers.isCutOff) await Task.Delay(second, clock);
        if (!session.TryGoElsewhere(time, from) && session.isBusy) Tell(session, from); // that server may not have heard of it
    }

    private long Follow(long time)
    {
        lock (access) return latest = long.Max(latest + 1, time);
    }

    private sealed record ComesToPlay(long person, long time);
}
