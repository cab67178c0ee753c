using Server.Social;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>The seats of a room, and its spectators. Most methods that change something return whether anything has changed.</summary>
internal sealed class RoomSeats(PlayerData[] places)
{
    private const int MaxWatchers = 20;

    private PlayerData[] places = places;

    /// <summary>The invitations to seats of this room, by the id of the invited player.</summary>
    private readonly Dictionary<long, Invitation> invitations = [];

    public PlayerConnectionInfo[] all { get; private set; } = Array.ConvertAll(places, CreateEmpty);

    public List<SpectatorConnectionInfo> watchers { get; } = [];

    /// <summary>The number of seats that a new player can take, including those of computer players.</summary>
    public int countFree => Enumerable.Range(0, all.Length).Count(seatIndex => IsOpenTo(seatIndex, id: 0));

    public IEnumerable<PlayerConnectionInfo> people => all.Where(seat => seat.user.id > 0);

    /// <summary>The largest number of people who play together at one machine.</summary>
    public int maxPerMachine
        => people.GroupBy(seat => LocalGuestId.GetPerson(seat.user.id)).Select(machine => machine.Count()).DefaultIfEmpty().Max();

    /// <summary>The seat of a player. Thread-safe.</summary>
    public PlayerConnectionInfo? Find(long id) => Array.Find(all, seat => seat.user.id == id);

    public bool IsInvited(long id) => Array.Exists(all, seat => seat.custom!.invitedUserId == id);

    /// <summary>Gives a player the seat reserved for them, or else a free one, or that of a computer player.</summary>
    public bool TakeSeat(UserInfo user)
    {
        var seatIndex = Enumerable.Range(0, all.Length).Where(seatIndex => IsOpenTo(seatIndex, user.id))
            .OrderBy(seatIndex => (all[seatIndex].custom!.invitedUserId != user.id, all[seatIndex].isBot)).FirstOrDefault(-1);
        return Replace(user, seatIndex);
    }

    /// <summary>Gives this seat to a player who has none yet, even if a computer player has it.</summary>
    public bool Replace(UserInfo user, int seatIndex)
    {
        if (IsOpenTo(seatIndex, user.id) && all[seatIndex].isBot) Clear(seatIndex);
        return TakeSeat(user, seatIndex);
    }

    /// <summary>Moves a player to a free seat, from wherever they are now.</summary>
    public bool TakeSeat(UserInfo user, int seatIndex)
    {
        if (!IsOpenTo(seatIndex, user.id) || all[seatIndex].isBot) return false;
        for (var i = 0; i < all.Length; i++)
            if (all[i].user.id == user.id || all[i].custom!.invitedUserId == user.id) all[i] = CreateEmpty(places[i]);
        watchers.RemoveAll(watcher => watcher.id == user.id);
        all[seatIndex] = new() { user = user, info = all[seatIndex].info, custom = new() };
        return true;
    }

    public bool Watch(long id, string name)
    {
        if (watchers.Count >= MaxWatchers) return false;
        Leave(id);
        watchers.Add(new() { id = id, name = name });
        return true;
    }

    /// <summary>Puts a computer player on a seat, or reserves it for a player. Fails if a person sits there.</summary>
    public bool Set(int seatIndex, PlayerConnectionInfo seat)
    {
        if (all.ElementAtOrDefault(seatIndex) is not { user.id: <= 0, info: var info }) return false;
        (seat.info, all[seatIndex]) = (info, seat);
        return true;
    }

    /// <summary>Removes a player or spectator, together with the guests at their machine.</summary>
    public bool Leave(long id)
    {
        var hasLeft = watchers.RemoveAll(watcher => watcher.id == id) > 0;
        for (var i = 0; i < all.Length; i++)
            if (all[i].user.id == id || LocalGuestId.GetPerson(all[i].user.id) == id) hasLeft |= Clear(i);
        return hasLeft;
    }

    /// <summary>
    /// Called when the state of an invitation has changed, unless it was accepted. The seat stays reserved only while the player can still answer.
    /// </summary>
    public bool OnAnswer(Invitation invitation, InvitationState state)
    {
        var id = invitation.to.id;
        invitations.Remove(id);
        var seatIndex = Array.FindIndex(all, seat => seat.custom!.invitedUserId == id);
        if (seatIndex < 0) return false;
        if (state is not (InvitationState.Asked or InvitationState.Fighting)) return Clear(seatIndex);
        invitations[id] = invitation;
        all[seatIndex].custom!.isFighting = state == InvitationState.Fighting;
        return true;
    }

    /// <summary>Updates how much time the invited players have left to answer.</summary>
    public void UpdateTimeLeft()
    {
        foreach (var seat in all)
            if (invitations.TryGetValue(seat.custom!.invitedUserId, out var invitation)) seat.custom.invitedTimeLeft = invitation.timeLeft;
    }

    public bool Clear(int seatIndex)
    {
        if (seatIndex < 0 || seatIndex >= all.Length || IsEmpty(all[seatIndex])) return false;
        all[seatIndex] = CreateEmpty(places[seatIndex]);
        return true;
    }

    public bool Swap(int one, int other)
    {
        if (one == other || all.ElementAtOrDefault(one) is not { } first || all.ElementAtOrDefault(other) is not { } second) return false;
        if (first.user.id > 0 && places[other].botOnly || second.user.id > 0 && places[one].botOnly) return false;
        (first.info, second.info, all[one], all[other]) = (second.info, first.info, second, first);
        return true;
    }

    /// <summary>Moves everybody to the seats of another map. Computer players can lose their seats, but it fails if a person would.</summary>
    public bool Move(PlayerData[] next)
    {
        var taken = all.Index().Where(seat => !IsEmpty(seat.Item)).OrderBy(seat => seat.Item.isBot).ToArray();
        if (taken.Count(seat => !seat.Item.isBot) > next.Count(place => !place.botOnly)) return false;
        (places, all) = (next, Array.ConvertAll(next, CreateEmpty));
        foreach (var (earlier, seat) in taken)
        {
            var seatIndex = Enumerable.Range(0, all.Length).OrderBy(seatIndex => seatIndex != earlier)
                .FirstOrDefault(seatIndex => IsEmpty(all[seatIndex]) && (seat.isBot || !next[seatIndex].botOnly), -1);
            if (seatIndex >= 0) (seat.info, all[seatIndex]) = (all[seatIndex].info, seat);
        }
        return true;
    }

    /// <summary>Sets whether a player or spectator is ready, and the same for the guests at their machine.</summary>
    public bool SetReady(long id, bool isReady)
    {
        var hasChanged = false;
        foreach (var seat in FindAtMachine(id).Where(seat => !seat.custom!.isAway))
        {
            hasChanged |= seat.custom!.isReady != isReady;
            seat.custom.isReady = isReady;
        }
        foreach (var watcher in watchers.Where(watcher => watcher.id == id))
        {
            hasChanged |= watcher.isReady != isReady;
            watcher.isReady = isReady;
        }
        return hasChanged;
    }

    /// <summary>The seat of a player. For the player who is signed in at a machine, also the seats of all others there.</summary>
    public IEnumerable<PlayerConnectionInfo> FindAtMachine(long id)
        => people.Where(seat => seat.user.id == id || LocalGuestId.GetPerson(seat.user.id) == id);

    /// <summary>Sets everybody except the computer players to not ready, so that they have to confirm again.</summary>
    public void ResetReady()
    {
        foreach (var seat in people) seat.custom!.isReady = false;
        foreach (var watcher in watchers) watcher.isReady = false;
    }

    /// <summary>Called when a player's connection is lost: nobody at that machine can be ready without it.</summary>
    public void LoseConnection(long person)
    {
        foreach (var seat in FindAtMachine(person))
            (seat.custom!.isAway, seat.custom.isReady) = (true, false);
    }

    /// <returns>False if the player has no seat, or wasn't away.</returns>
    public bool Return(long id)
    {
        if (Find(id) is not { custom: { isAway: true } seat }) return false;
        seat.isAway = false;
        return true;
    }

    /// <summary>Marks the guests at a player's machine as away until they join again. Returns their ids.</summary>
    public long[] MarkGuestsAway(long person)
    {
        PlayerConnectionInfo[] guests = [.. FindAtMachine(person).Where(seat => seat.user.id != person)];
        foreach (var seat in guests) (seat.custom!.isAway, seat.custom.isReady) = (true, false);
        return Array.ConvertAll(guests, seat => seat.user.id);
    }

    /// <summary>Updates which players are still in a match, since they don't all return from it at the same time.</summary>
    public bool Follow(Predicate<long> isFighting)
    {
        var hasChanged = false;
        foreach (var seat in people)
        {
            var isInMatch = isFighting(LocalGuestId.GetPerson(seat.user.id));
            hasChanged |= isInMatch != seat.custom!.isFighting;
            seat.custom.isFighting = isInMatch;
        }
        return hasChanged;
    }

    /// <summary>Frees the seat of a player who hasn't come in time.</summary>
    public bool Release(long id) => Clear(Array.FindIndex(all, seat => seat.custom!.invitedUserId == id || seat.custom.isAway && seat.user.id == id));

    private bool IsOpenTo(int seatIndex, long id)
        => all.ElementAtOrDefault(seatIndex) is { user.id: <= 0 } seat && (seat.custom!.invitedUserId == 0 || seat.custom.invitedUserId == id)
        && !places[seatIndex].botOnly;

    private static bool IsEmpty(PlayerConnectionInfo seat) => seat.user.id == 0 && seat.custom!.invitedUserId == 0;

    private static PlayerConnectionInfo CreateEmpty(PlayerData place)
        => new() { info = new() { color = place.player!.color, team = place.team }, custom = new() };
}
