namespace VL2.ServerApi;

public sealed class DeepLinkGetLinkTO : ModelTO
{
    public bool regenerate;
}

public sealed class DeepLinkGetLinkResponseTO : ModelTO
{
    public string? link;
}

/// <summary>The code in another player's invitation link.</summary>
public sealed class InviteCodeTO : ModelTO
{
    public string? code;
}

/// <summary>Rewards for invited friends.</summary>
public sealed class DeepLinkRewardsResponseTO : ModelTO
{
    public Reward[]? items;
    public int invitedCount;
    public int pendingCount;

    /// <summary>
    /// How many of the <see cref="friends"/> have stayed with the game. <see cref="invitedCount"/> also includes those who aren't listed any more.
    /// </summary>
    public int stayingCount;

    /// <summary>The friends who have joined by the link, beginning with those who have stayed.</summary>
    public FriendListTO.FriendItem[]? friends;

    public struct Reward
    {
        public int index;
        public int requiredCount;
        public CargoTO? cargo;
        public bool isAvailable;
        public bool isCollected;
        public UserInfoSocialBaseTO? friend;
    }
}

public sealed class DeepLinkCollectTO : ModelTO
{
    public int index;
}
