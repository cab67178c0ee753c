using KX.Engine;
using Server.Battles.Meeting;
using Server.Social;
using Server.Store;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Custom;

/// <summary>
/// Handles the messages of clients about rooms. Limits how fast a player can change a room, since each change is sent to everybody in it. Documents
/// are read before a change is queued, since all rooms share one queue and would wait, too.
/// </summary>
internal sealed class RoomMessages(MatchServer server, CustomRooms rooms, RoomReception reception, RoomWishes wishes) : IHearing
{
    /// <summary>How many ordinary changes a change of readiness counts as. It costs more, since it can start a match.</summary>
    private const int CostOfReady = 10;

    /// <summary>How many ordinary changes joining counts as. A player can leave again at once, and everybody in the room is told of both.</summary>
    private const int CostOfComing = 10;

    /// <summary>Milliseconds until all clients know that a match has begun.</summary>
    private const long TimeToHear = 1000;

    private readonly Allowances allowances = new(server.gameServer.clock.GetDate, perSecond: 10, atOnce: 100);

    /// <summary>Limits how fast a player can invite spectators.</summary>
    private readonly Allowances invitations = new(server.gameServer.clock.GetDate, perSecond: 1, atOnce: Invitations.MostSent);

    public void Listen(HearingTable table)
    {
        table.Add<Parameters>(MessageName.CustomCreate, (speaker, wish) => Enter(speaker, wish, name: null));
        table.Add<Parameters>(MessageName.CustomJoin, (speaker, wish) =>
        {
            if (speaker.channel == 0) Enter(speaker, wish, wish.group);
            else if (allowances.Take(speaker.person))
                rooms.Change(speaker, room => !room.isForTwo && wishes.SitBeside(room, speaker, wish.heroClientId));
        });
        table.Add(MessageName.CustomLeave, (speaker, _) => rooms.Do(speaker, room => // no limit, since nobody can leave more often than they join
        {
            if (speaker.channel == 0) reception.Remove(speaker.person);
            else if (room.seats.Leave(speaker.id)) room.Tell();
        }));
        table.Add<CustomUpdate>(MessageName.CustomUpdate, (speaker, wish) =>
        {
            UserInfo? newcomer = null;
            if (allowances.Take(speaker.person) && TryRead(() => newcomer = wishes.Read(speaker.person, wish)))
                rooms.Change(speaker, room => Do(room, speaker.person, wish, newcomer));
        });
        table.Add(MessageName.CustomUpdateHero, (speaker, text) => ChangeHero(speaker, JSON.Deserialize<int>(text)));
        table.Add(MessageName.CustomUpdateReady, (speaker, text) =>
        {
            if (allowances.Take(speaker.person, CostOfReady)) rooms.Change(speaker, room => SetReady(room, speaker, JSON.Deserialize<bool>(text)));
        });
        table.Add<SpectatorInviteTO>(MessageName.InviteSpectator, (speaker, wish) =>
        {
            if (invitations.Take(speaker.person) && TryRead(() => server.gameServer.faces.Learn(speaker.person, wish.userId)))
                rooms.Do(speaker, room => InviteToWatch(room, speaker.person, wish.userId));
        });
    }

    private void Enter(Speaker speaker, Parameters wish, string? name)
    {
        if (allowances.Take(speaker.person, CostOfComing)) rooms.Enter(speaker, wish, name);
        else RoomReception.Refuse(speaker, new(ErrorCode.NOT_AVAILABLE, "Nobody comes and goes so often"));
    }

    private void ChangeHero(Speaker speaker, int hero)
    {
        if (!allowances.Take(speaker.person)) return;
        UserInfo? own = null;
        if (speaker.channel == 0 && !TryRead(() => own = server.gameServer.DescribeFighter(speaker.person, hero).GetBlocking())) return;
        rooms.Change(speaker, room => wishes.ChangeHero(room, speaker, hero, own));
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
        catch (Exception error) when (Background.IsForNow(error))
        {
            return false;
        }
    }

    private void InviteToWatch(CustomRoom room, long person, long guest)
    {
        if (person == room.host && room.thrownOut.Contains(guest))
        {
            room.thrownOut = room.thrownOut.Remove(guest);
            room.Tell();
        }
        server.invitations.Send(person, guest, new(room.id, watches: true));
    }

    /// <summary>Sets whether a player is ready. After a match, a player who is ready wants a rematch, and others are told.</summary>
    private bool SetReady(CustomRoom room, Speaker speaker, bool isReady)
    {
        if (isReady && room.seats.FindAtMachine(speaker.id).Any(seat => room.rules.bannedHeroes.Contains(seat.user.hero.clientId))) return false;
        if (HasJustBegun(room) || !room.seats.SetReady(speaker.id, isReady)) return false;
        if (isReady && room.lastBegin != null) server.TellOfRematch(room.Find(speaker.person)!.user, room.people.Select(mate => mate.person));
        return true;
    }

    private bool Do(CustomRoom room, long person, CustomUpdate wish, UserInfo? newcomer)
    {
        if (room.isForTwo) return person == room.host && wish.invite is { isBot: false } friend && wishes.Invite(room, friend);
        var hasChanged = wishes.Do(room, person, wish, newcomer);
        if (wish.drop is { } drop && person == room.host) hasChanged |= Drop(room, drop);
        if (hasChanged) room.seats.ResetReady();
        return hasChanged;
    }

    /// <summary>Removes a player or frees a seat, as the host has requested.</summary>
    private bool Drop(CustomRoom room, CustomUpdate.SlotDrop wish)
    {
        var id = wish.userId != 0 ? wish.userId : room.seats.all.ElementAtOrDefault(wish.idx)?.user.id ?? 0;
        if (id == room.host) return false;
        if (room.Find(id) == null) return wish.userId == 0 && wishes.Free(room, wish.idx);
        room.thrownOut = room.thrownOut.Add(id);
        reception.Remove(id, new() { code = ErrorCode.CUSTOM_KICKED });
        return true;
    }

    /// <summary>
    /// Whether a match has just begun. A player who reports now that they are ready doesn't know of this match yet, and doesn't mean the next one.
    /// </summary>
    private bool HasJustBegun(CustomRoom room) => server.now - room.lastBegin < TimeToHear;
}
