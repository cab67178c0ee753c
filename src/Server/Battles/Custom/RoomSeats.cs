using Server.Social;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Custom;

/// <summary>
/// Who sits where in a room, by the places on its map, and who only watches. Each change says whether there was anything to change.
/// </summary>
internal sealed class RoomSeats(PlayerData[] places)
{
    private const int MostWatchers = 20;

    private PlayerData[] places = places;

    /// <summary>The invitations to seats here that still wait for an answer, by the numbers of those who were asked.</summary>
    private readonly Dictionary<long, Invitation> invitations = [];

    public PlayerConnectionInfo[] all { get; private set; } = Array.ConvertAll(places, CreateEmpty);

    public List<SpectatorConnectionInfo> watchers { get; } = [];

    /// <summary>How many people can still come to play.</summary>
    public int countFree => Enumerable.Range(0, all.Length).Count(place => IsOpenTo(place, id: 0));

    public IEnumerable<PlayerConnectionInfo> people => all.Where(seat => seat.user.id > 0);

    /// <summary>How many people play together at one machine, at most.</summary>
    public int mostAtMachine => people.GroupBy(seat => GuestId.GetPerson(seat.user.id)).Select(machine => machine.Count()).DefaultIfEmpty().Max();

    /// <summary>Somebody's seat. Any thread may ask.</summary>
    public PlayerConnectionInfo? Find(long id) => Array.Find(all, seat => seat.user.id == id);

    public bool IsInvited(long id) => Array.Exists(all, seat => seat.custom!.invitedUserId == id);

    /// <summary>Gives somebody the place that is kept for them, or else a free one. Computer players give way.</summary>
    public bool Sit(UserInfo user)
    {
        var place = Enumerable.Range(0, all.Length).Where(place => IsOpenTo(place, user.id))
            .OrderBy(place => (all[place].custom!.invitedUserId != user.id, all[place].isBot)).FirstOrDefault(-1);
        return Replace(user, place);
    }

    /// <summary>Brings somebody who didn't play yet to a place. A computer player gives way.</summary>
    public bool Replace(UserInfo user, int place)
    {
        if (IsOpenTo(place, user.id) && all[place].isBot) Clear(place);
        return Sit(user, place);
    }

    /// <summary>Brings somebody to a place, from wherever they are now.</summary>
    public bool Sit(UserInfo user, int place)
    {
        if (!IsOpenTo(place, user.id) || all[place].isBot) return false;
        for (var i = 0; i < all.Length; i++)
            if (all[i].user.id == user.id || all[i].custom!.invitedUserId == user.id) all[i] = CreateEmpty(places[i]);
        watchers.RemoveAll(watcher => watcher.id == user.id);
        all[place] = new() { user = user, info = all[place].info, custom = new() };
        return true;
    }

    public bool Watch(long id, string name)
    {
        if (watchers.Count >= MostWatchers) return false;
        Leave(id);
        watchers.Add(new() { id = id, name = name });
        return true;
    }

    /// <summary>Lets a computer player come, or keeps the place for somebody. People who sit there stay.</summary>
    public bool Set(int place, PlayerConnectionInfo seat)
    {
        if (all.ElementAtOrDefault(place) is not { user.id: <= 0, info: var info }) return false;
        (seat.info, all[place]) = (info, seat);
        return true;
    }

    /// <summary>Somebody goes, and with them those who play at the same machine.</summary>
    public bool Leave(long id)
    {
        var hasLeft = watchers.RemoveAll(watcher => watcher.id == id) > 0;
        for (var i = 0; i < all.Length; i++)
            if (all[i].user.id == id || GuestId.GetPerson(all[i].user.id) == id) hasLeft |= Clear(i);
        return hasLeft;
    }

    /// <summary>Somebody who was invited comes later, or not at all.</summary>
    public bool OnAnswer(Invitation invitation, InvitationState state)
    {
        var id = invitation.to.id;
        invitations.Remove(id);
        var place = Array.FindIndex(all, seat => seat.custom!.invitedUserId == id);
        if (place < 0) return false;
        if (state is not (InvitationState.Asked or InvitationState.Fighting)) return Clear(place);
        invitations[id] = invitation;
        all[place].custom!.isFighting = state == InvitationState.Fighting;
        return true;
    }

    /// <summary>Notes how long those who were asked can still answer, since whoever has just come hasn't seen when that was.</summary>
    public void CountDown()
    {
        foreach (var seat in all)
            if (invitations.TryGetValue(seat.custom!.invitedUserId, out var invitation)) seat.custom.invitedTimeLeft = invitation.timeLeft;
    }

    public bool Clear(int place)
    {
        if (place < 0 || place >= all.Length || IsEmpty(all[place])) return false;
        all[place] = CreateEmpty(places[place]);
        return true;
    }

    public bool Swap(int one, int other)
    {
        if (one == other || all.ElementAtOrDefault(one) is not { } first || all.ElementAtOrDefault(other) is not { } second) return false;
        if (first.user.id > 0 && places[other].botOnly || second.user.id > 0 && places[one].botOnly) return false;
        (first.info, second.info, all[one], all[other]) = (second.info, first.info, second, first);
        return true;
    }

    /// <summary>Brings everybody to another map. Computer players give way, but no people lose their seats by that.</summary>
    public bool Move(PlayerData[] next)
    {
        var taken = all.Index().Where(seat => !IsEmpty(seat.Item)).OrderBy(seat => seat.Item.isBot).ToArray();
        if (taken.Count(seat => !seat.Item.isBot) > next.Count(place => !place.botOnly)) return false;
        (places, all) = (next, Array.ConvertAll(next, CreateEmpty));
        foreach (var (earlier, seat) in taken)
        {
            var place = Enumerable.Range(0, all.Length).OrderBy(place => place != earlier)
                .FirstOrDefault(place => IsEmpty(all[place]) && (seat.isBot || !next[place].botOnly), -1);
            if (place >= 0) (seat.info, all[place]) = (all[place].info, seat);
        }
        return true;
    }

    /// <summary>
    /// Notes whether somebody is ready, and with them those who play at the same machine: they have one button for it. Computer players always are,
    /// and nobody is who is away.
    /// </summary>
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

    /// <summary>Somebody, and if they are the first person at their machine, the others there.</summary>
    public IEnumerable<PlayerConnectionInfo> FindAtMachine(long id)
        => people.Where(seat => seat.user.id == id || GuestId.GetPerson(seat.user.id) == id);

    /// <summary>People have to say once more that they agree.</summary>
    public void ResetReady()
    {
        foreach (var seat in people) seat.custom!.isReady = false;
        foreach (var watcher in watchers) watcher.isReady = false;
    }

    /// <summary>The line of somebody's game is lost: nobody at that machine can be ready without it.</summary>
    public void LoseLine(long person)
    {
        foreach (var seat in FindAtMachine(person))
            (seat.custom!.isAway, seat.custom.isReady) = (true, false);
    }

    /// <returns>False if they weren't away.</returns>
    public bool Return(long id)
    {
        if (Find(id) is not { custom: { isAway: true } seat }) return false;
        seat.isAway = false;
        return true;
    }

    /// <summary>Takes those who play beside somebody for away until the game there tells of them.</summary>
    public long[] AwaitGuests(long person)
    {
        PlayerConnectionInfo[] guests = [.. FindAtMachine(person).Where(seat => seat.user.id != person)];
        foreach (var seat in guests) (seat.custom!.isAway, seat.custom.isReady) = (true, false);
        return Array.ConvertAll(guests, seat => seat.user.id);
    }

    /// <summary>Notes who still plays a match: not all come back from it at the same time.</summary>
    public bool Follow(Predicate<long> isFighting)
    {
        var hasChanged = false;
        foreach (var seat in people)
        {
            var isInMatch = isFighting(GuestId.GetPerson(seat.user.id));
            hasChanged |= isInMatch != seat.custom!.isFighting;
            seat.custom.isFighting = isInMatch;
        }
        return hasChanged;
    }

    /// <summary>Somebody doesn't come to the place that was kept for them.</summary>
    public bool Release(long id) => Clear(Array.FindIndex(all, seat => seat.custom!.invitedUserId == id || seat.custom.isAway && seat.user.id == id));

    private bool IsOpenTo(int place, long id)
        => all.ElementAtOrDefault(place) is { user.id: <= 0 } seat && (seat.custom!.invitedUserId == 0 || seat.custom.invitedUserId == id)
        && !places[place].botOnly;

    private static bool IsEmpty(PlayerConnectionInfo seat) => seat.user.id == 0 && seat.custom!.invitedUserId == 0;

    private static PlayerConnectionInfo CreateEmpty(PlayerData place)
        => new() { info = new() { color = place.player!.color, team = place.team }, custom = new() };
}
