using KX.Engine;
using Stage.Texts;
using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A computer player in everybody's friends list, who is online at fixed hours.</summary>
public sealed class BotProfile : UserProfile
{
    public BotProfile(BotFriendInfo info)
    {
        this.info = info;
        serverUserId = info.userId;
        userName = Localization.Get(info.nameLocalized);
        avatarIndex = heroClientId = info.heroInfo!.clientId;
        friendConnectionType = FriendConnection.Both;
        listType = FriendsListType.Common | FriendsListType.Bots;
    }

    public BotFriendInfo info { get; }

    public override OnlineState state => info.IsOnline(WallClock.UtcNow.LocalDateTime.Hour) ? OnlineState.Online : OnlineState.Offline;
}
