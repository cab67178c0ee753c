using KX.Engine;
using Server.Battles.Matchmaking;
using Server.Social;
using Server.Store;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>
/// Handles the messages of clients about rooms. Limits how fast a player can change a room, since each change is sent to everybody in it. Documents
/// are read before a change is queued, since all rooms share one queue and would wait, too.
/// </summary>
internal sealed class RoomMessageHandler(MatchServer server, CustomRooms rooms, RoomRegistry registry, RoomUpdater requests) : IMessageHandler
{
    /// <summary>How many ordinary changes a change of readiness counts as. It costs more, since it can start a match.</summary>
    private const int CostOfReady = 10;

    /// <summary>How many ordinary changes joining counts as. A player can leave again at once, and everybody in the room is told of both.</summary>
    private const int CostOfComing = 10;

    /// <summary>Milliseconds until all clients know that a match has begun.</summary>
    private const long TimeToLearn = 1000;

    private readonly PlayerRateLimits playerRateLimits = new(server.gameServer.clock.GetUnixTime, perSecond: 10, atOnce: 100);

    /// <summary>Limits how fast a player can invite spectators.</summary>
    private readonly PlayerRateLimits invitations = new(server.gameServer.clock.GetUnixTime, perSecond: 1, atOnce: Invitations.MaxSent);

    public void Listen(MessageHandlerTable table)
    {
        table.Add<Parameters>(MessageName.CustomCreate, (sender, request) => Enter(sender, request, name: null));
        table.Add<Parameters>(MessageName.CustomJoin, (sender, request) =>
        {
            if (sender.channel == 0) Enter(sender, request, request.group);
            else if (playerRateLimits.Take(sender.person))
                rooms.Change(sender, room => !room.isForTwo && requests.SeatGuest(room, sender, request.heroClientId));
        });
        table.Add(MessageName.CustomLeave, (sender, _) => rooms.Do(sender, room => // no limit, since nobody can leave more often than they join
        {
            if (sender.channel == 0) registry.Remove(sender.person);
            else if (room.seats.Leave(sender.id)) room.SendState();
        }));
        table.Add<CustomUpdate>(MessageName.CustomUpdate, (sender, request) =>
        {
            UserInfo? newcomer = null;
            if (playerRateLimits.Take(sender.person) && TryRead(() => newcomer = requests.Read(sender.person, request)))
                rooms.Change(sender, room => Do(room, sender.person, request, newcomer));
        });
        table.Add(MessageName.CustomUpdateHero, (sender, text) => ChangeHero(sender, JSON.Deserialize<int>(text)));
        table.Add(MessageName.CustomUpdateReady, (sender, text) =>
        {
            if (playerRateLimits.Take(sender.person, CostOfReady)) rooms.Change(sender, room => SetReady(room, sender, JSON.Deserialize<bool>(text)));
        });
        table.Add<SpectatorInviteTO>(MessageName.InviteSpectator, (sender, request) =>
        {
            if (invitations.Take(sender.person) && TryRead(() => server.gameServer.playerSummaries.Preload(sender.person, request.userId)))
                rooms.Do(sender, room => InviteToWatch(room, sender.person, request.userId));
        });
    }

    private void Enter(Sender sender, Parameters request, string? name)
    {
        if (playerRateLimits.Take(sender.person, CostOfComing)) rooms.Enter(sender, request, name);
        else RoomRegistry.Refuse(sender, new(ErrorCode.NOT_AVAILABLE, "The player enters rooms too often"));
    }

    private void ChangeHero(Sender sender, int hero)
    {
        if (!playerRateLimits.Take(sender.person)) return;
        UserInfo? own = null;
        if (sender.channel == 0 && !TryRead(() => own = server.gameServer.DescribeFighter(sender.person, hero).GetBlocking())) return;
        rooms.Change(sender, room => requests.ChangeHero(room, sender, hero, own));
    }

    /// <summary>
    /// Runs an action that reads a player's data. Returns false while the database is unavailable: an exception would disconnect the client.
    /// </summary>
    private static bool TryRead(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (Exception error) when (Background.IsTransient(error))
        {
            return false;
        }
    }

    private void InviteToWatch(CustomRoom room, long person, long guest)
    {
        if (person == room.host && room.kicked.Contains(guest))
        {
            room.kicked = room.kicked.Remove(guest);
            room.SendState();
        }
        server.invitations.Send(person, guest, new(room.id, watches: true));
    }

    /// <summary>Sets whether a player is ready. After a match, a player who is ready wants a rematch, and others are told.</summary>
    private bool SetReady(CustomRoom room, Sender sender, bool isReady)
    {
        if (isReady && room.seats.FindAtMachine(sender.id).Any(seat => room.settings.bannedHeroes.Contains(seat.user.hero.clientId))) return false;
        if (HasJustBegun(room) || !room.seats.SetReady(sender.id, isReady)) return false;
        if (isReady && room.lastBegin != null) server.NotifyOfRematch(room.Find(sender.person)!.user, room.people.Select(member => member.person));
        return true;
    }

    private bool Do(CustomRoom room, long person, CustomUpdate request, UserInfo? newcomer)
    {
        if (room.isForTwo) return person == room.host && request.invite is { isBot: false } friend && requests.Invite(room, friend);
        var hasChanged = requests.Do(room, person, request, newcomer);
        if (request.drop is { } drop && person == room.host) hasChanged |= Drop(room, drop);
        if (hasChanged) room.seats.ResetReady();
        return hasChanged;
    }

    /// <summary>Removes a player or frees a seat, as the host has requested.</summary>
    private bool Drop(CustomRoom room, CustomUpdate.SlotDrop request)
    {
        var id = request.userId != 0 ? request.userId : room.seats.all.ElementAtOrDefault(request.idx)?.user.id ?? 0;
        if (id == room.host) return false;
        if (room.Find(id) == null) return request.userId == 0 && requests.Free(room, request.idx);
        room.kicked = room.kicked.Add(id);
        registry.Remove(id, new() { code = ErrorCode.CUSTOM_KICKED });
        return true;
    }

    /// <summary>
    /// Whether a match has just begun. A player who reports now that they are ready doesn't know of this match yet, and doesn't mean the next one.
    /// </summary>
    private bool HasJustBegun(CustomRoom room) => server.now - room.lastBegin < TimeToLearn;
}
