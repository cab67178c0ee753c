using KX.Engine;
using Server.Battles.Matchmaking;
using Server.Social;
using Server.Store;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>
/// Applies the changes that players request in a room, if they are allowed and possible. Most methods return whether anything has changed.
/// </summary>
internal sealed class RoomUpdater(MatchServer server, Lazy<RoomMatchComposer> composer)
{
    /// <summary>Loads missing data of the player whom a request is about.</summary>
    /// <returns>The spectator who takes a seat by this request, if any.</returns>
    public UserInfo? Read(long person, CustomUpdate request)
    {
        if (request.invite is { isBot: false } invitation) server.gameServer.playerSummaries.Preload(person, invitation.invitedUserId);
        return request.moveToSlot is { userId: var id } && server.customRooms.FindRoomOf(id) is { } room && room.seats.Find(id) == null
            ? server.gameServer.DescribeFighter(id).GetBlocking() : null;
    }

    /// <summary>Applies a request. Players can choose their own seat, or watch. Everything else is up to the host.</summary>
    /// <param name="newcomer">The result of <see cref="Read"/>.</param>
    public bool Do(CustomRoom room, long person, CustomUpdate request, UserInfo? newcomer)
    {
        var isHost = person == room.host;
        var hasChanged = isHost && DoForHost(room, request);
        if (request.moveToSpectator is { } watcher && (isHost || watcher.userId == person)) hasChanged |= Watch(room, watcher.userId);
        if (request.moveToSlot is { } player && (isHost || LocalGuestId.GetPerson(player.userId) == person))
            hasChanged |= TakeSeat(room, player, newcomer);
        return hasChanged;
    }

    /// <summary>
    /// Changes a player's hero. Then they are no longer ready, nor are the others at the same machine. All other players stay ready.
    /// </summary>
    /// <param name="own">The signed-in player with the new hero; null if a guest changes their hero.</param>
    public bool ChangeHero(CustomRoom room, Sender sender, int hero, UserInfo? own)
    {
        if (room.seats.Find(sender.id) is not { } seat) return false;
        if ((sender.channel == 0 ? own : CreateGuest(room, sender, hero)) is not { } user) return false;
        seat.user = user;
        room.seats.SetReady(sender.person, false);
        return true;
    }

    /// <summary>
    /// Gives a seat to a guest at a player's machine. A guest who already has one can change their hero, or return after a lost connection.
    /// </summary>
    public bool SeatGuest(CustomRoom room, Sender sender, int hero)
    {
        if (room.seats.Find(sender.id) is { user.hero.clientId: var earlier })
            return (room.seats.Return(sender.id) || hero != earlier) && ChangeHero(room, sender, hero, own: null);
        if (room.settings.map.maxLocalPlayers < 2 || CreateGuest(room, sender, hero) is not { } guest || !room.seats.TakeSeat(guest)) return false;
        room.seats.SetReady(sender.person, false);
        return true;
    }

    private UserInfo? CreateGuest(CustomRoom room, Sender sender, int hero)
        => room.seats.Find(sender.person) is { user: var owner } ? composer.Value.CreateGuest(owner, sender.channel, hero) : null;

    /// <summary>Frees a seat, and withdraws the invitation to it if there is one.</summary>
    public bool Free(CustomRoom room, int seatIndex)
    {
        Uninvite(room, seatIndex);
        return room.seats.Clear(seatIndex);
    }

    private void Uninvite(CustomRoom room, int seatIndex)
    {
        if (room.seats.all.ElementAtOrDefault(seatIndex)?.custom?.invitedUserId is > 0 and var invited) server.invitations.Withdraw(room.id, invited);
    }

    private bool DoForHost(CustomRoom room, CustomUpdate request)
    {
        var hasChanged = request is not { specialParameters: null, isOpen: null };
        if (request.specialParameters is { } parameters) room.settings.Choose(parameters);
        room.isOpen = request.isOpen ?? room.isOpen;
        if (request.useCustomTournamentConfig is { } isTournament && room.settings.SetTournament(isTournament))
        {
            ReplaceBanned(room);
            hasChanged = true;
        }
        if (request.map is { } map) hasChanged |= SetMap(room, map);
        if (request.invite is { } invitation) hasChanged |= invitation.isBot ? SetComputer(room, invitation) : Invite(room, invitation);
        if (request.swap is { } swap) hasChanged |= room.seats.Swap(swap.idx1, swap.idx2);
        return hasChanged;
    }

    /// <param name="map">A map of the game, or one that the host has sent.</param>
    public static bool SetMap(CustomRoom room, MapHeader map, Mode mode, ModType winMode)
    {
        if (room.isForTwo || !room.settings.Allows(map) || map.maxLocalPlayers < room.seats.maxPerMachine) return false;
        if (map != room.settings.map && !room.seats.Move(map.players!)) return false;
        room.settings.Choose(map, mode, winMode);
        return true;
    }

    private bool SetMap(CustomRoom room, CustomUpdate.Map request)
        => (request.mapId == room.settings.map.mapId ? room.settings.map : server.records.FindMap(request.mapId)) is { } map
            && SetMap(room, map, request.mode, request.winMode);

    private bool SetComputer(CustomRoom room, CustomUpdate.SlotInvite request)
    {
        Uninvite(room, request.idx);
        return room.seats.Set(request.idx, composer.Value.ChooseComputer(room, request));
    }

    /// <summary>Replaces computer players whose heroes are banned. People have to choose another hero themselves.</summary>
    private void ReplaceBanned(CustomRoom room)
    {
        foreach (var (seatIndex, seat) in room.seats.all.Index())
            if (seat.isBot && room.settings.bannedHeroes.Contains(seat.user.hero.clientId))
                SetComputer(room, new() { idx = seatIndex, complexity = seat.custom!.complexity });
    }

    public bool Invite(CustomRoom room, CustomUpdate.SlotInvite request)
    {
        if (room.Find(request.invitedUserId) != null || room.seats.IsInvited(request.invitedUserId)
            || server.gameServer.playerSummaries.Find(request.invitedUserId) is not { hasLeft: false } person) return false;
        Uninvite(room, request.idx);
        var isKept = room.seats.Set(request.idx, new()
        {
            custom = new()
            {
                invitedUserId = person.id, invitedUsername = person.name ?? "",
                invitedPremiumFlag = person.premiumUntil > server.gameServer.clock.GetUnixTime(),
                invitedAvatarIndex = person.avatar, invitedAvatarBorderIndex = person.border, invitedTimeLeft = Invitation.TimeToAnswer,
            },
        });
        if (!isKept) return false;
        room.kicked = room.kicked.Remove(person.id);
        server.invitations.Send(room.host, person.id, new(room.id, room.type),
            (invitation, state) => server.customRooms.OnAnswer(room, invitation, state));
        return true;
    }

    private static bool Watch(CustomRoom room, long person)
        => room.Find(person) != null && room.seats.Find(person) is { user: var user } && room.seats.Watch(person, user.name);

    private static bool TakeSeat(CustomRoom room, CustomUpdate.BecomePlayer request, UserInfo? newcomer)
    {
        if (room.seats.Find(request.userId)?.user is { id: > 0 } sitting) return room.seats.TakeSeat(sitting, request.slotId);
        return newcomer != null && room.Find(request.userId) != null && room.seats.Replace(newcomer, request.slotId);
    }
}
