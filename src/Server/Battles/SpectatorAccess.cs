using System.Collections.Concurrent;
using KX.Engine;
using Server.Battles.Rooms;
using Server.Battles.Rules;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles;

/// <summary>Lets players watch the matches of others, if they are allowed to.</summary>
internal sealed class SpectatorAccess(MatchServer server) : IMessageHandler
{
    private readonly ConcurrentDictionary<IClient, RunningMatch> watched = new();

    /// <summary>
    /// Limits how often a player can start to watch a match. The server then sends everything that has happened in the match, or asks all other
    /// servers for it, and both are expensive.
    /// </summary>
    private readonly PlayerRateLimits visits = new(server.gameServer.clock.GetUnixTime, perSecond: 1, atOnce: 10);

    public void Listen(MessageHandlerTable table)
        => table.Add<SpectateTO>(MessageName.Spectate, (sender, request) =>
        {
            if (Find(request) != null || !visits.Take(sender.person)) Invite(sender.session, sender.client, request);
            else server.serverSelector.MoveToMatch(sender.person, sender.client, request, () => Invite(sender.session, sender.client, request));
        });

    public bool IsWatching(IClient client) => watched.ContainsKey(client);

    public RunningMatch? Find(SpectateTO request) => request.roomId != 0 ? server.matches.Find(request.roomId) : server.FindMatchOf(request.userId);

    /// <summary>Describes a match to a client that wants to watch it, so that the client can load the match.</summary>
    public void Invite(Session session, IClient client, SpectateTO request)
    {
        var running = Find(request);
        if (running != null && MayWatch(session, running)) running.ChangeAudience(matchSpectators => matchSpectators.Invite(session.person, client));
        else client.Send(new(MessageName.onSpectateJoin, JSON.Serialize(new SpectateJoinTO { error = SpectateJoinTO.Over })));
    }

    /// <summary>Shows the match of a room to a player who has no seat in it.</summary>
    public void ShowMatch(CustomRoom room, RoomMember member)
    {
        if (room.matchId != 0 && member.client != null && room.seats.Find(member.person) == null)
            Invite(member.session, member.client, new() { roomId = room.matchId });
    }

    /// <summary>Lets a client watch a match that it has already loaded.</summary>
    /// <param name="match">The number of the match.</param>
    public void Enter(Session session, IClient client, long match)
    {
        Leave(client);
        var running = server.matches.Find(match);
        if (!visits.Take(session.person) || running != null && !MayWatch(session, running)) client.Send(MatchRules.matchIsOver);
        else if (running != null) Enter(session, client, running);
        else server.serverSelector.MoveToMatch(session.person, client, new() { roomId = match }, () => client.Send(MatchRules.matchIsOver));
    }

    private void Enter(Session session, IClient client, RunningMatch running)
    {
        watched[client] = running;
        running.ended.ContinueWith(_ => watched.TryRemove(new(client, running)), TaskScheduler.Default);
        running.ChangeAudience(matchSpectators => matchSpectators.Enter(session.person, client, isTrusted: IsInRoomOf(session.person, running)));
    }

    public void Leave(IClient client)
    {
        if (watched.TryRemove(client, out var running)) running.ChangeAudience(matchSpectators => matchSpectators.Leave(client));
    }

    /// <summary>
    /// Whether a player may watch a match. They must be in its room, or be a friend of one of its players. Nobody can watch while they play a match
    /// themselves, since they could spy on their own opponents.
    /// </summary>
    private bool MayWatch(Session session, RunningMatch running) => !session.isPlaying && (IsInRoomOf(session.person, running)
        || Array.Exists(running.members, member => member.isPerson
            && server.gameServer.friendships.AreUnmutedFriends(member.person, session.person)));

    /// <summary>Whether a player is in the room of a match, where all its players can see them.</summary>
    private bool IsInRoomOf(long person, RunningMatch running) => server.customRooms.FindRoomOf(person)?.matchId == running.match.roomId;
}
