using VL2.ServerApi;

namespace VL2.Online;

// Calls about friends, invitations and news.
public sealed partial class NetworkManager
{
    public static void FriendGetAll(Action<ResponseData<FriendListTO>>? callback = null)
        => Call(Calls.Friends.GetAll, callback);

    /// <summary>Sends a friend request, or accepts one.</summary>
    public static void FriendAdd(long userId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Friends.Add, new IdTO { id = userId }, callback);

    public static void FriendRemove(long userId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Friends.Remove, new IdTO { id = userId }, callback);

    public static void SearchUsers(string search, Action<ResponseData<SearchUsersResponseTO>>? callback = null)
        => Call(Calls.Friends.Search, new SearchUsersTO { search = search }, callback);

    /// <summary>Mutes another player, or unmutes them.</summary>
    public static void Mute(long id, bool isMuted, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Friends.Mute, new MuteTO { id = id, isMuted = isMuted }, callback);

    public static void GetNews(string? lang, Action<ResponseData<NewsResponseTO>>? callback = null)
        => Call(Calls.Friends.GetNews, lang == null ? null : new NewsGetTO { lang = lang }, callback);

    /// <summary>Reports that the player has opened the web page of a news item, which brings a reward.</summary>
    public static void GetPollsReward(long id, string? lang, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Friends.ReportNewsOpened, new NewsOpenedTO { id = id, lang = lang }, callback);

    /// <summary>Requests the link by which the player invites others.</summary>
    public static void DeepLinkGetLink(bool regenerate, Action<ResponseData<DeepLinkGetLinkResponseTO>>? callback = null)
        => Call(Calls.Friends.GetLink, new DeepLinkGetLinkTO { regenerate = regenerate }, callback);

    /// <summary>Reports that the player has followed an invitation link, and requests the id of the player who has sent it.</summary>
    public static void DeepLinkInvite(string code, Action<ResponseData<IdTO>>? callback = null)
        => Call(Calls.Friends.FollowLink, new InviteCodeTO { code = code }, callback);

    public static void DeepLinkGetRewards(Action<ResponseData<DeepLinkRewardsResponseTO>>? callback = null)
        => Call(Calls.Friends.GetLinkRewards, callback);

    public static void DeepLinkCollect(int index, Action<ResponseData<DropItemResponseListTO>>? callback = null)
        => Call(Calls.Friends.TakeLinkReward, new DeepLinkCollectTO { index = index }, callback);
}
