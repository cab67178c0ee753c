using System.Collections.Concurrent;
using KX.Engine;
using Server.Battles.Custom;
using Server.Battles.Rules;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>
/// Leads people to the matches of others, if they may watch them. They are no members there: nothing that they say reaches the match.
/// </summary>
internal sealed class Spectators(MatchServer server) : IHearing
{
    private readonly ConcurrentDictionary<IClient, RunningMatch> watched = new();

    /// <summary>
    /// How often somebody may come to watch. To tell them all that has happened in a long match is much work, and so is it to ask all other servers
    /// for one.
    /// </summary>
    private readonly Allowances visits = new(server.gameServer.clock.GetDate, perSecond: 1, atOnce: 10);

    public void Listen(HearingTable table)
        => table.Add<SpectateTO>(MessageName.Spectate, (speaker, wish) =>
        {
            if (Find(wish) != null || !visits.Take(speaker.person)) Invite(speaker.session, speaker.client, wish);
            else server.ways.LeadToMatch(speaker.person, speaker.client, wish, () => Invite(speaker.session, speaker.client, wish));
        });

    public bool IsWatching(IClient client) => watched.ContainsKey(client);

    public RunningMatch? Find(SpectateTO wish) => wish.roomId != 0 ? server.matches.Find(wish.roomId) : server.FindMatchOf(wish.userId);

    /// <summary>Tells somebody about a match, so that their client can load it and come.</summary>
    public void Invite(Session session, IClient client, SpectateTO wish)
    {
        var running = Find(wish);
        if (running != null && MayWatch(session, running)) running.OnAudience(audience => audience.Invite(session.person, client));
        else client.Send(new(MessageName.onSpectateJoin, JSON.Serialize(new SpectateJoinTO { error = SpectateJoinTO.Over })));
    }

    /// <summary>Whoever has no seat in a room sees the match that the others play.</summary>
    public void ShowMatch(CustomRoom room, Roommate mate)
    {
        if (room.matchId != 0 && mate.client != null && room.seats.Find(mate.person) == null)
            Invite(mate.session, mate.client, new() { roomId = room.matchId });
    }

    /// <summary>The client has loaded the match, or its line was lost meanwhile. Then it can have come to another server than before.</summary>
    /// <param name="match">The number of the match.</param>
    public void Enter(Session session, IClient client, long match)
    {
        Leave(client);
        var running = server.matches.Find(match);
        if (!visits.Take(session.person) || running != null && !MayWatch(session, running)) client.Send(MatchRules.noWayBack);
        else if (running != null) Enter(session, client, running);
        else server.ways.LeadToMatch(session.person, client, new() { roomId = match }, () => client.Send(MatchRules.noWayBack));
    }

    private void Enter(Session session, IClient client, RunningMatch running)
    {
        watched[client] = running;
        running.ended.ContinueWith(_ => watched.TryRemove(new(client, running)), TaskScheduler.Default);
        running.OnAudience(audience => audience.Enter(session.person, client, isTrusted: IsInRoomOf(session.person, running)));
    }

    public void Leave(IClient client)
    {
        if (watched.TryRemove(client, out var running)) running.OnAudience(audience => audience.Leave(client));
    }

    /// <summary>Whether somebody may watch a match. Whoever plays has something else to do, and could learn too much.</summary>
    private bool MayWatch(Session session, RunningMatch running) => !session.isPlaying && (IsInRoomOf(session.person, running)
        || Array.Exists(running.members, member => member.isPerson && server.gameServer.friendships.AreClose(member.person, session.person)));

    /// <summary>Whether somebody is in the room of a match: all who play there see that this person is with them.</summary>
    private bool IsInRoomOf(long person, RunningMatch running) => server.customRooms.FindRoomOf(person)?.matchId == running.match.roomId;
}
