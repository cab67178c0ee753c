using VL2.ServerApi;

namespace VL2.Online;

// Friends, invitations and news.
public sealed partial class NetworkManager
{
    public static void FriendGetAll(Action<ResponseData<FriendListTO>>? callback = null)
        => Call("v/friend/getAll", null, callback);

    /// <summary>Asks somebody, or says yes to them.</summary>
    public static void FriendAdd(long userId, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/friend/add", new IdTO { id = userId }, callback);

    public static void FriendRemove(long userId, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/friend/remove", new IdTO { id = userId }, callback);

    public static void SearchUsers(string search, Action<ResponseData<SearchUsersResponseTO>>? callback = null)
        => Call("v/friend/search", new SearchUsersTO { search = search }, callback);

    public static void GetNews(string? lang, Action<ResponseData<NewsResponseTO>>? callback = null)
        => Call("v/news/get", lang == null ? null : new NewsGetTO { lang = lang }, callback);

    /// <summary>The link that invites others.</summary>
    public static void DeepLinkGetLink(bool regenerate, Action<ResponseData<DeepLinkGetLinkResponseTO>>? callback = null)
        => Call("v/deeplink/link", new DeepLinkGetLinkTO { regenerate = regenerate }, callback);

    /// <summary>The player has followed somebody else's.</summary>
    public static void DeepLinkInvite(string code, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/deeplink/invite", new InviteCodeTO { code = code }, callback);

    public static void DeepLinkGetRewards(Action<ResponseData<DeepLinkRewardsResponseTO>>? callback = null)
        => Call("v/deeplink/rewards", null, callback);

    public static void DeepLinkCollect(int index, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call("v/deeplink/collect", new DeepLinkCollectTO { index = index }, callback);
}
