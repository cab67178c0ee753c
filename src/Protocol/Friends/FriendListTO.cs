namespace VL2.ServerApi;

public sealed class FriendListTO : ModelTO
{
    public FriendItem[]? list;

    /// <summary>A friend or a found user.</summary>
    public sealed class FriendItem : UserInfoSocialBaseTO
    {
        public bool canBeInvited;
        public byte listType;

        /// <summary>A <see cref="FriendConnection"/>.</summary>
        public byte connectionType;

        /// <summary>An <see cref="OnlineState"/>. Of friends the server tells each change of it.</summary>
        public byte state;

        /// <summary>The number of the room in which they wait and where a seat is free. 0 if there is none.</summary>
        public long room;
    }
}
