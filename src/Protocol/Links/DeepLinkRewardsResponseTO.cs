namespace VL2.ServerApi;

/// <summary>Rewards for invited friends.</summary>
public sealed class DeepLinkRewardsResponseTO : ModelTO
{
    public Reward[]? items;
    public int invitedCount;
    public int pendingCount;

    /// <summary>Who has come: first those who stay, as many as <see cref="invitedCount"/> says.</summary>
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
