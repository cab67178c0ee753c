namespace VL2.ServerApi;

public sealed class SearchUsersResponseTO : ModelTO
{
    public FriendListTO.FriendItem[]? profiles;
}
