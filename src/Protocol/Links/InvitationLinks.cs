namespace VL2.ServerApi;

public sealed class DeepLinkGetLinkTO : ModelTO
{
    public bool regenerate;
}

public sealed class DeepLinkGetLinkResponseTO : ModelTO
{
    public string? link;
}

/// <summary>An invitation code; its constructor takes the code.</summary>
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

    /// <summary>How many of the friends who are shown stay. Those who have left the game since aren't shown, but count.</summary>
    public int stayingCount;

    /// <summary>Who has come: first those who stay.</summary>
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
