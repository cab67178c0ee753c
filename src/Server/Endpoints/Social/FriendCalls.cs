using Server.Social;
using VL2.ServerApi;
using static VL2.ServerApi.FriendListTO;

namespace Server.Endpoints;

/// <summary>The calls about friends, the search for players, and muting.</summary>
public static class FriendCalls
{
    /// <summary>The maximum number of search results. To see others, players enter more of the name.</summary>
    private const int MaxFound = 20;

    /// <summary>How many people a player can mute. The whole list has to fit into one message.</summary>
    private const int MaxMuted = 100;

    /// <summary>
    /// Friends, and players with an open friend request. On a server inside a player's game, also everybody else who is online there.
    /// </summary>
    public static FriendListTO GetAll(CallContext context)
    {
        var friends = context.person.friends.Select(friend => friend.id);
        if (context.server.owner.isHome) friends = friends.Union(context.server.presence.GetAll()).Where(id => id != context.person.id);
        var items = friends.Select(context.server.playerSummaries.Find).OfType<PlayerSummary>()
            .Where(summary => !summary.hasLeft).Select(context.Describe);
        return new() { list = [.. items.Where(item => context.server.owner.isHome || item.connectionType != 0)] };
    }

    public static void Add(CallContext context, IdTO request) => Friendships.Add(context, request.id);

    public static void Remove(CallContext context, IdTO request) => Friendships.Remove(context, request.id);

    public static void Mute(CallContext context, MuteTO request)
    {
        var muted = context.person.muted;
        muted.Remove(request.id);
        if (request.isMuted && request.id != context.person.id)
        {
            if (muted.Count >= MaxMuted)
                throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player has muted too many others", ErrorKey.TooManyMuted);
            muted.Add(request.id);
        }
        ShowEachOther(context, request.id);
    }

    /// <summary>Finds players by their names. Those who are online come first.</summary>
    public static async Task<SearchUsersResponseTO> Search(CallContext context, SearchUsersTO request)
    {
        if (request.search?.Trim() is not { Length: > 0 } text) return new() { profiles = [] };
        if (!context.server.names.TryCountSearch(context.person.id))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The player searches too often", ErrorKey.TooManySearches);
        var found = await context.server.names.Find(text, MaxFound);
        return new()
        {
            profiles = [.. found.Where(id => id != context.person.id).Select(context.server.playerSummaries.Find).OfType<PlayerSummary>()
                .Where(summary => !summary.hasLeft).Select(context.Describe).OrderBy(item => item.state == (byte)OnlineState.Offline)],
        };
    }

    /// <summary>
    /// Updates whether two friends see each other's presence. While one of them has muted the other, both look offline to each other.
    /// </summary>
    private static void ShowEachOther(CallContext context, long friend)
    {
        var (server, person) = (context.server, context.person.id);
        if (!server.friendships.AreFriends(person, friend)) return;
        var isVisible = !context.person.muted.Contains(friend) && !server.friendships.IsMuted(person, by: friend);
        server.presence.Show(person, friend, isVisible);
        server.presence.Show(friend, person, isVisible);
    }

    internal static FriendItem Describe(this CallContext context, PlayerSummary summary)
    {
        var (ratings, presence) = (context.economy.ratings, context.server.presence);
        var state = context.server.friendships.IsMutedEitherWay(context.person.id, summary.id) ? OnlineState.Offline : presence.Get(summary.id);
        var connection = context.person.friends.Find(friend => friend.id == summary.id)?.connection ?? FriendConnection.None;
        // The friend has ended the friendship, but this player's document still contains it.
        if (connection == FriendConnection.Both && !summary.friends.ContainsKey(context.person.id)) connection = FriendConnection.None;
        return new()
        {
            userId = summary.id,
            name = summary.name,
            exp = summary.experience,
            avatarIndex = summary.avatar,
            avatarBorderIndex = summary.border,
            sharedData = context.server.ShowChoices(summary.id, summary.sharedData),
            premiumFlag = summary.premiumUntil > context.now,
            leagueRating = summary.rating,
            leagueIndex = ratings.GetLeague(summary.bestRating),
            listType = (byte)FriendsListType.Common,
            connectionType = (byte)connection,
            state = (byte)state,
            room = connection == FriendConnection.Both && state != OnlineState.Offline ? presence.GetRoom(summary.id, context.person.id) : 0,
            canBeInvited = state == OnlineState.Online,
        };
    }
}
