using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace VL2.Managers.Rooms;

/// <summary>
/// The room in which the player agrees on a match with others. Whatever they do here is a wish: it has happened once the server tells everybody,
/// in the order in which all wishes have come. When the line is lost, this comes back by itself.
/// </summary>
public sealed class Room
{
    /// <summary>
    /// Milliseconds from one match to the next that whoever only watches is shown without having asked for it. Meanwhile they can leave the room.
    /// </summary>
    private const long TimeToLeave = 20_000;

    private readonly MultiplayerManager line;
    private readonly IDisposable[] listeners;

    /// <summary>The heroes of those who play at this machine, too, or have asked for a seat.</summary>
    private int[] guests = [];

    /// <summary>Those of them who have had a seat since they asked for one, by their channels.</summary>
    private readonly HashSet<int> seated = [];

    /// <summary>Whom the player has asked to play here, and who hasn't asked them as well.</summary>
    private readonly HashSet<long> invited = [];

    /// <summary>
    /// Whether the player was ready since the last match. Nobody is led into one that they don't want. A host says so, too, when they only watch.
    /// </summary>
    private bool wantsMatch;

    /// <summary>When the last match has begun, by the clock of the line; null before the first.</summary>
    private long? lastMatch;

    public Room(MultiplayerManager line, CustomJoined joined)
    {
        (this.line, id, userId) = (line, joined.roomId, joined.userId);
        listeners =
        [
            line.Hear<Result>(MessageName.onUpdate, Fill),
            line.Hear<Result>(MessageName.onReady, BeginBattle),
            line.Hear<Error>(MessageName.onCustomLeave, Destroy),
            line.Hear<ResponseData<ModelTO>>(MessageName.onCustomJoinFailed, answer => Destroy(FindReason(answer.error))), // there is no way back
            line.Hear(MessageName.Connected, Return),
        ];
    }

    /// <summary>Something has changed.</summary>
    public event Action? onUpdate;

    /// <summary>The player isn't in the room any more, and didn't want to leave it.</summary>
    public event Action<Error>? onDestroy;

    /// <summary>The match begins: everybody has to load it now. After it they are all here again.</summary>
    public event Action<Result>? onBattle;

    /// <summary>The number by which others find it.</summary>
    public string id { get; }

    /// <summary>The number of the player here.</summary>
    public long userId { get; }

    /// <summary>How it stands in the room.</summary>
    public Result matchingResult { get; private set; } = new();

    /// <summary>
    /// Two friends get ready here to fight in one team. As soon as both are, the room is gone, and they look for opponents together.
    /// </summary>
    public bool isForTwo => matchingResult.matcher == (int)BattleType.Unranked2x2;

    /// <summary>The places on the map, with whoever has taken them.</summary>
    public PlayerConnectionInfo[] slots => matchingResult.connectedPlayers;

    public bool IsHost() => IsHost(userId);

    public bool IsHost(long userId) => matchingResult.gameOwnerId == userId;

    public bool IsSpectator(long userId) => Array.Exists(matchingResult.spectators, person => person.id == userId);

    /// <summary>-1 if they have none.</summary>
    public int GetSlotIndex(long userId) => Array.FindIndex(slots, slot => slot.user.id == userId);

    /// <summary>Those at this machine who were sent away from their seats, by their channels. Whoever has never found one isn't among them.</summary>
    public int[] sentAway => [.. seated.Where(channel => !HasSeat(channel))];

    public bool IsAnySlotEmpty() => Array.Exists(slots, slot => slot.user.id == 0);

    /// <summary>The first seat that nobody has, and at which nobody is expected. -1 if there is none.</summary>
    public int FindFreeSlot() => Array.FindIndex(slots, slot => slot.user.id == 0 && slot.custom is not { invitedUserId: not 0 });

    /// <summary>The seat that somebody can take who has watched so far: a free one, or that of a computer player. -1 if there is none.</summary>
    public int FindSeatForWatcher() => FindFreeSlot() is >= 0 and var free ? free : Array.FindIndex(slots, slot => slot.isBot);

    public bool IsReady(long userId) => Array.Find(slots, slot => slot.user.id == userId)?.custom?.isReady
        ?? Array.Find(matchingResult.spectators, person => person.id == userId)?.isReady == true;

    /// <summary>What the server says about another room or a search isn't meant for this one.</summary>
    public void Fill(Result result)
    {
        if (result.room == null || $"{result.roomId}" != id) return;
        var isNew = matchingResult.room == null;
        matchingResult = result;
        if (isNew) wantsMatch = IsReady(userId); // they were here before, with their game on another machine
        if (HasSeat(channel: 0)) seated.UnionWith(Enumerable.Range(1, guests.Length).Where(HasSeat));
        else seated.Clear(); // all at this machine have got up with the player
        onUpdate?.Invoke();
    }

    /// <summary>When everybody who plays is ready and no seat is empty, the match begins.</summary>
    /// <param name="channel">Which of the people at this machine.</param>
    public void SetReady(bool state, int channel = 0)
    {
        wantsMatch |= state; // whoever takes it back can be too late
        line.Send(new(MessageName.CustomUpdateReady, JSON.Serialize(state), channel));
    }

    public void UpdateHero(int heroId, int channel = 0) => line.Send(new(MessageName.CustomUpdateHero, JSON.Serialize(heroId), channel));

    /// <summary>Others play at this machine, too. Each takes a seat, as long as there are any. Whoever has none asks anew.</summary>
    /// <param name="heroes">Whom they lead, in the order of their channels from 1 on.</param>
    public void SetGuests(params int[] heroes)
    {
        for (var i = heroes.Length; i < guests.Length; i++) SendGuestAway(i + 1); // first, since others may need these seats
        for (var i = 0; i < heroes.Length; i++)
        {
            var channel = i + 1;
            if (i >= guests.Length || !HasSeat(channel)) AskForSeat(channel, heroes[i]);
            else if (heroes[i] != guests[i]) UpdateHero(heroes[i], channel);
        }
        guests = heroes;
        seated.RemoveWhere(channel => channel > guests.Length);
    }

    /// <summary>Frees the seat of somebody else at this machine, which everybody can do, and not only the host.</summary>
    public void SendGuestAway(int channel) => line.Send(new(MessageName.CustomLeave, "", channel));

    // Whoever plays can also give their seat up or take another. All else is up to the host.

    public void SetMap(int mapId, Mode mode, ModType winMode) => Change(new() { map = new() { mapId = mapId, mode = mode, winMode = winMode } });

    public void UpdateSpecialParameters(BattleStartParameters parameters) => Change(new() { specialParameters = parameters });

    public void UseTournamentConfig(bool state) => Change(new() { useCustomTournamentConfig = state });

    public void SetOpen(bool state) => Change(new() { isOpen = state });

    public void SendInvite(long userId, int slotIndex)
    {
        invited.Add(userId);
        Change(new() { invite = new() { idx = slotIndex, invitedUserId = userId } });
    }

    /// <summary>Somebody is said to have invited the player at the same moment.</summary>
    /// <returns>Whether the player has invited them. Each invitation counts once.</returns>
    public bool Meet(long userId) => invited.Remove(userId);

    /// <summary>Everybody in the room can ask others to come and look on.</summary>
    public void InviteToWatch(long userId) => line.Send(MessageName.InviteSpectator, new SpectatorInviteTO { userId = userId });

    public void InviteBot(AIComplexity complexity, int slotIndex)
        => Change(new() { invite = new() { idx = slotIndex, isBot = true, complexity = complexity } });

    /// <summary>A computer player whom everybody knows, with their own hero, cards and strength.</summary>
    public void InviteBot(BotFriendInfo neighbour, int slotIndex)
        => Change(new() { invite = new() { idx = slotIndex, isBot = true, invitedUserId = neighbour.userId } });

    /// <summary>Whoever sits or is expected there has to go.</summary>
    public void DropSlot(int index) => Change(new() { drop = new() { idx = index } });

    /// <summary>Throws somebody out, also if they only watch.</summary>
    public void ThrowOut(long userId) => Change(new() { drop = new() { userId = userId } });

    public void SwitchSlots(int from, int to) => Change(new() { swap = new() { idx1 = from, idx2 = to } });

    public void MoveToSpectator(long userId) => Change(new() { moveToSpectator = new() { userId = userId } });

    public void MoveToSlot(long userId, int slotId) => Change(new() { moveToSlot = new() { userId = userId, slotId = slotId } });

    /// <summary>The player leaves the room. Others stay.</summary>
    public void Leave()
    {
        line.Send(MessageName.CustomLeave);
        foreach (var listener in listeners) listener.Dispose();
    }

    private bool HasSeat(int channel) => GetSlotIndex(GuestId.Of(userId, channel)) >= 0;

    private void AskForSeat(int channel, int hero)
    {
        seated.Remove(channel);
        line.Send(new(MessageName.CustomJoin, JSON.Serialize(new Parameters { group = id, heroClientId = hero }), channel));
    }

    private void Change(CustomUpdate update) => line.Send(MessageName.CustomUpdate, update);

    /// <summary>Comes back to the player's place, or to a new one if the server has waited too long.</summary>
    private void Return()
    {
        line.Send(MessageName.CustomJoin, new Parameters { group = id, watches = IsSpectator(userId), exact = RulesMark.Current });
        var heroes = guests;
        guests = [];
        SetGuests(heroes);
    }

    private void BeginBattle(Result match)
    {
        if (match.matcher != (int)BattleType.Custom || !IsWanted(match)) return;
        (wantsMatch, lastMatch) = (false, line.now);
        onBattle?.Invoke(match);
    }

    private bool IsWanted(Result match)
        => wantsMatch || !Array.Exists(match.connectedPlayers, player => player.user.id == userId) && !(line.now < lastMatch + TimeToLeave);

    /// <summary>Whoever was there has given no wrong number: a server that was killed has forgotten its rooms.</summary>
    private static Error FindReason(Error? error)
        => error is { code: ErrorCode.NOT_FOUND } ? new() { code = error.code, key = nameof(ErrorKey.RoomGone) } : error ?? new();

    private void Destroy(Error reason)
    {
        foreach (var listener in listeners) listener.Dispose();
        onDestroy?.Invoke(reason);
    }
}
