using Server.Social;
using VL2.ServerApi;
using static VL2.ServerApi.FriendListTO;

namespace Server.Endpoints;

/// <summary>The calls about friends, the search for players, and muting.</summary>
public static class FriendCalls
{
    /// <summary>The maximum number of search results. To see others, players enter more of the name.</summary>
    private const int MostFound = 20;

    /// <summary>How many people a player can mute. The whole list has to fit into one message.</summary>
    private const int MostMuted = 100;

    /// <summary>
    /// Friends, and players with an open friend request. On a server inside a player's game, also everybody else who is online there.
    /// </summary>
    public static FriendListTO GetAll(Turn turn)
    {
        var friends = turn.person.friends.Select(friend => friend.id);
        if (turn.server.owner.isHome) friends = friends.Union(turn.server.presence.GetAll()).Where(id => id != turn.person.id);
        var items = friends.Select(turn.server.faces.Find).OfType<Face>().Where(face => !face.hasLeft).Select(turn.Describe);
        return new() { list = [.. items.Where(item => turn.server.owner.isHome || item.connectionType != 0)] };
    }

    public static void Add(Turn turn, IdTO request) => Friendships.Add(turn, request.id);

    public static void Remove(Turn turn, IdTO request) => Friendships.Remove(turn, request.id);

    public static void Mute(Turn turn, MuteTO request)
    {
        var muted = turn.person.muted;
        muted.Remove(request.id);
        if (request.isMuted && request.id != turn.person.id)
        {
            if (muted.Count >= MostMuted) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody can be angry with so many", ErrorKey.TooManyMuted);
            muted.Add(request.id);
        }
        ShowEachOther(turn, request.id);
    }

    /// <summary>Finds players by their names. Those who are online come first.</summary>
    public static async Task<SearchUsersResponseTO> Search(Turn turn, SearchUsersTO request)
    {
        if (request.search?.Trim() is not { Length: > 0 } text) return new() { profiles = [] };
        if (!turn.server.names.MayAsk(turn.person.id)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Nobody reads so fast", ErrorKey.TooManySearches);
        var found = await turn.server.names.Find(text, MostFound);
        return new()
        {
            profiles = [.. found.Where(id => id != turn.person.id).Select(turn.server.faces.Find).OfType<Face>().Where(face => !face.hasLeft)
                .Select(turn.Describe).OrderBy(item => item.state == (byte)OnlineState.Offline)],
        };
    }

    /// <summary>
    /// Updates whether two friends see each other's presence. While one of them has muted the other, both look offline to each other.
    /// </summary>
    private static void ShowEachOther(Turn turn, long friend)
    {
        var (server, person) = (turn.server, turn.person.id);
        if (!server.friendships.AreFriends(person, friend)) return;
        var isVisible = !turn.person.muted.Contains(friend) && !server.friendships.IsMuted(person, by: friend);
        server.presence.Show(person, friend, isVisible);
        server.presence.Show(friend, person, isVisible);
    }

    internal static FriendItem Describe(this Turn turn, Face face)
    {
        var (ratings, presence) = (turn.economy.ratings, turn.server.presence);
        var state = turn.server.friendships.HaveFallenOut(turn.person.id, face.id) ? OnlineState.Offline : presence.Get(face.id);
        var connection = turn.person.friends.Find(friend => friend.id == face.id)?.connection ?? FriendConnection.None;
        // The friend has ended the friendship, but this player's document still contains it.
        if (connection == FriendConnection.Both && !face.friends.ContainsKey(turn.person.id)) connection = FriendConnection.None;
        return new()
        {
            userId = face.id,
            name = face.name,
            exp = face.experience,
            avatarIndex = face.avatar,
            avatarBorderIndex = face.border,
            sharedData = turn.server.ShowChoices(face.id, face.sharedData),
            premiumFlag = face.premiumUntil > turn.now,
            leagueRating = face.rating,
            leagueIndex = ratings.GetLeague(face.bestRating),
            listType = (byte)FriendsListType.Common,
            connectionType = (byte)connection,
            state = (byte)state,
            room = connection == FriendConnection.Both && state != OnlineState.Offline ? presence.GetRoom(face.id, turn.person.id) : 0,
            canBeInvited = state == OnlineState.Online,
        };
    }
}
