using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace VL2.Managers.Rooms;

/// <summary>
/// The room in which the player arranges a match with others. Its methods only request changes, which take effect when the server reports them. After
/// a lost connection, the client joins the room again automatically.
/// </summary>
public sealed class Room
{
    /// <summary>
    /// If the room's next match begins within this many milliseconds after the last one, it isn't shown to spectators automatically. This gives them
    /// time to leave the room.
    /// </summary>
    private const long TimeToLeave = 20_000;

    private readonly MultiplayerManager connection;
    private readonly IDisposable[] listeners;

    /// <summary>The heroes of the other players at this machine, including those who have only asked for a seat.</summary>
    private int[] guests = [];

    /// <summary>The channels of the <see cref="guests"/> who have had a seat since they last asked for one.</summary>
    private readonly HashSet<int> seated = [];

    /// <summary>The people whom the player has invited, without those who have also invited the player.</summary>
    private readonly HashSet<long> invited = [];

    /// <summary>Whether the player has been ready since the last match. Only then can they play in the next match.</summary>
    private bool wantsMatch;

    /// <summary>When the last match has begun; null before the first.</summary>
    private long? lastMatch;

    public Room(MultiplayerManager connection, CustomJoined joined)
    {
        (this.connection, id, userId) = (connection, joined.roomId, joined.userId);
        listeners =
        [
            connection.Subscribe<Result>(MessageName.onUpdate, Fill),
            connection.Subscribe<Result>(MessageName.onReady, BeginBattle),
            connection.Subscribe<Error>(MessageName.onCustomLeave, Destroy),
            // the player can't return
            connection.Subscribe<ResponseData<ModelTO>>(MessageName.onCustomJoinFailed, answer => Destroy(FindReason(answer.error))),
            connection.Subscribe(MessageName.Connected, Return),
        ];
    }

    /// <summary>Something in the room has changed.</summary>
    public event Action? onUpdate;

    /// <summary>This client no longer belongs to the room, for the given reason.</summary>
    public event Action<Error>? onDestroy;

    /// <summary>The match begins, and everybody has to load it. Afterwards they return to this room.</summary>
    public event Action<Result>? onBattle;

    /// <summary>The number by which other players find the room.</summary>
    public string id { get; }

    /// <summary>The id of the main player at this machine.</summary>
    public long userId { get; }

    /// <summary>The current state of the room.</summary>
    public Result matchingResult { get; private set; } = new();

    /// <summary>
    /// Whether two friends prepare here to play in one team. When both are ready, the room is closed, and they search for opponents together.
    /// </summary>
    public bool isForTwo => matchingResult.matcher == (int)BattleType.Unranked2x2;

    /// <summary>The seats on the map, with the players who have taken them.</summary>
    public PlayerConnectionInfo[] slots => matchingResult.connectedPlayers;

    public bool IsHost() => IsHost(userId);

    public bool IsHost(long userId) => matchingResult.gameOwnerId == userId;

    public bool IsSpectator(long userId) => Array.Exists(matchingResult.spectators, person => person.id == userId);

    /// <summary>Returns the index of a person's seat; -1 if they have none.</summary>
    public int GetSlotIndex(long userId) => Array.FindIndex(slots, slot => slot.user.id == userId);

    /// <summary>The channels of the players at this machine who have lost their seats, while the main player still has one.</summary>
    public int[] removedGuests => [.. seated.Where(channel => !HasSeat(channel))];

    public bool IsAnySlotEmpty() => Array.Exists(slots, slot => slot.user.id == 0);

    /// <summary>The index of the first seat that is neither taken nor kept for somebody who was invited; -1 if there is none.</summary>
    public int FindFreeSlot() => Array.FindIndex(slots, slot => slot.user.id == 0 && slot.custom is not { invitedUserId: not 0 });

    /// <summary>The index of the seat that a spectator can take: a free one, or that of a computer player. -1 if there is none.</summary>
    public int FindSeatForWatcher() => FindFreeSlot() is >= 0 and var free ? free : Array.FindIndex(slots, slot => slot.isBot);

    public bool IsReady(long userId) => Array.Find(slots, slot => slot.user.id == userId)?.custom?.isReady
        ?? Array.Find(matchingResult.spectators, person => person.id == userId)?.isReady == true;

    /// <summary>Applies the room's state from the server. Messages about another room or a search are ignored.</summary>
    public void Fill(Result result)
    {
        if (result.room == null || $"{result.roomId}" != id) return;
        var isNew = matchingResult.room == null;
        matchingResult = result;
        if (isNew) wantsMatch = IsReady(userId); // the player may have become ready in this room with another client
        if (HasSeat(channel: 0)) seated.UnionWith(Enumerable.Range(1, guests.Length).Where(HasSeat));
        else seated.Clear(); // the guests have lost their seats together with the player
        onUpdate?.Invoke();
    }

    /// <summary>Tells the server whether a player at this machine is ready.</summary>
    /// <param name="channel">The index of the player at this machine; 0 for the main player.</param>
    public void SetReady(bool state, int channel = 0)
    {
        wantsMatch |= state; // stays true, since a later "not ready" may reach the server after the match has begun
        connection.Send(new(MessageName.CustomUpdateReady, JSON.Serialize(state), channel));
    }

    public void UpdateHero(int heroId, int channel = 0) => connection.Send(new(MessageName.CustomUpdateHero, JSON.Serialize(heroId), channel));

    /// <summary>Sets the other players at this machine, and requests a seat for each who has none.</summary>
    /// <param name="heroes">The hero ids of these players, in the order of their channels, which start at 1.</param>
    public void SetGuests(params int[] heroes)
    {
        for (var i = heroes.Length; i < guests.Length; i++) RemoveGuest(i + 1); // first, because other guests may need these seats
        for (var i = 0; i < heroes.Length; i++)
        {
            var channel = i + 1;
            if (i >= guests.Length || !HasSeat(channel)) RequestSeat(channel, heroes[i]);
            else if (heroes[i] != guests[i]) UpdateHero(heroes[i], channel);
        }
        guests = heroes;
        seated.RemoveWhere(channel => channel > guests.Length);
    }

    /// <summary>Frees the seat of another player at this machine. Everybody can do this for their own guests, not only the host.</summary>
    public void RemoveGuest(int channel) => connection.Send(new(MessageName.CustomLeave, "", channel));

    // Only the host can make the following changes, but all players can give up their own seat or take another.

    public void SetMap(int mapId, Mode mode, ModType winMode) => Change(new() { map = new() { mapId = mapId, mode = mode, winMode = winMode } });

    public void UpdateSpecialParameters(BattleStartParameters parameters) => Change(new() { specialParameters = parameters });

    public void UseTournamentConfig(bool state) => Change(new() { useCustomTournamentConfig = state });

    public void SetOpen(bool state) => Change(new() { isOpen = state });

    public void SendInvite(long userId, int slotIndex)
    {
        invited.Add(userId);
        Change(new() { invite = new() { idx = slotIndex, invitedUserId = userId } });
    }

    /// <summary>Called when another person has invited the player.</summary>
    /// <returns>Whether the player has also invited this person. Each invitation counts once.</returns>
    public bool TakeOwnInvitation(long userId) => invited.Remove(userId);

    /// <summary>Invites somebody to watch. Everybody in the room can do that.</summary>
    public void InviteToWatch(long userId) => connection.Send(MessageName.InviteSpectator, new SpectatorInviteTO { userId = userId });

    public void InviteBot(AIComplexity complexity, int slotIndex)
        => Change(new() { invite = new() { idx = slotIndex, isBot = true, complexity = complexity } });

    /// <summary>Invites a computer player who has a name, a hero and cards of their own.</summary>
    public void InviteBot(BotFriendInfo neighbour, int slotIndex)
        => Change(new() { invite = new() { idx = slotIndex, isBot = true, invitedUserId = neighbour.userId } });

    /// <summary>Removes the player who has this seat from the room, or withdraws the invitation to it.</summary>
    public void DropSlot(int index) => Change(new() { drop = new() { idx = index } });

    /// <summary>Removes somebody from the room, also a spectator.</summary>
    public void Kick(long userId) => Change(new() { drop = new() { userId = userId } });

    public void SwitchSlots(int from, int to) => Change(new() { swap = new() { idx1 = from, idx2 = to } });

    public void MoveToSpectator(long userId) => Change(new() { moveToSpectator = new() { userId = userId } });

    public void MoveToSlot(long userId, int slotId) => Change(new() { moveToSlot = new() { userId = userId, slotId = slotId } });

    /// <summary>Leaves the room, together with the other players at this machine.</summary>
    public void Leave()
    {
        connection.Send(MessageName.CustomLeave);
        foreach (var listener in listeners) listener.Dispose();
    }

    private bool HasSeat(int channel) => GetSlotIndex(LocalGuestId.Of(userId, channel)) >= 0;

    private void RequestSeat(int channel, int hero)
    {
        seated.Remove(channel);
        connection.Send(new(MessageName.CustomJoin, JSON.Serialize(new Parameters { group = id, heroClientId = hero }), channel));
    }

    private void Change(CustomUpdate update) => connection.Send(MessageName.CustomUpdate, update);

    /// <summary>Joins the room again on a new connection, with all players at this machine.</summary>
    private void Return()
    {
        connection.Send(MessageName.CustomJoin, new Parameters { group = id, watches = IsSpectator(userId), exact = RulesHash.Current });
        var heroes = guests;
        guests = [];
        SetGuests(heroes);
    }

    private void BeginBattle(Result match)
    {
        if (match.matcher != (int)BattleType.Custom || !IsWanted(match)) return;
        (wantsMatch, lastMatch) = (false, connection.now);
        onBattle?.Invoke(match);
    }

    private bool IsWanted(Result match)
        => wantsMatch || !Array.Exists(match.connectedPlayers, player => player.user.id == userId) && !(connection.now < lastMatch + TimeToLeave);

    /// <summary>
    /// Returns the error to show. If the room isn't found, it no longer exists: the player was in this room, so its number is right.
    /// </summary>
    private static Error FindReason(Error? error)
        => error is { code: ErrorCode.NOT_FOUND } ? new() { code = error.code, key = nameof(ErrorKey.RoomGone) } : error ?? new();

    private void Destroy(Error reason)
    {
        foreach (var listener in listeners) listener.Dispose();
        onDestroy?.Invoke(reason);
    }
}
