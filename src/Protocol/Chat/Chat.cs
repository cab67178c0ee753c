namespace VL2.ServerApi;

public sealed class Chat
{
    /// <summary>Type codes of chat messages.</summary>
    public enum Type : byte
    {
        OnMsg = 0,
        OnMember = 1,
        OnHistory = 2,
        GetHistory = 3,
        OnMemberList = 4,
        SetState = 5,
        RegisterOnStateList = 6,
        OnStateList = 7,
        GetRoomsList = 8,
        OnRoomsList = 9,
        OnNotifyBase = 16,
        OnNotifyFriendRequest = 17,
        OnNotifyFriendAccept = 18,
        OnNotifyFriendDecline = 19,
        OnNotifyGameRequest = 20,
        OnNotifyConsoleAction = 21,
        OnNotifySpectatorInvite = 22,
        DoNotifyRead = 32,
        DoNotifyAccept = 33,
        DoNotifyDecline = 34,
        DoNotifyRemove = 35,
        OnQuest = 48,
        OnCustomerSupport = 49,
        GetCustomerSupportInfo = 50,
        OnVoiceChat = 100,
        UpdateProfile = 255,
    }

    /// <summary>Login to the chat server.</summary>
    public sealed class AuthTO
    {
        public long id;
        public string? name;
        public string? token;
    }
}
