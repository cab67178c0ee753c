namespace VL2.ServerApi;

public sealed class FriendListTO : ModelTO
{
    public FriendItem[]? list;

    /// <summary>A friend or a found user.</summary>
    public sealed class FriendItem : UserInfoSocialBaseTO
    {
        public bool canBeInvited;
        public byte listType;
        public byte connectionType;
    }
}
