using VL2.Notifications;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>The notification of a friend's call. Accepting it also opens the chat.</summary>
internal sealed class NotificationCall : NotificationAcceptable
{
    public NotificationCall(ChatMsg request)
        : base(new(request.senderId, request.sender ?? "", request.avatarIndex, request.avatarBorderIndex), "Notifications|Call")
    {
        room = request.room!;
        lifetime = lifetimeMax = VoiceCalls.RingTime;
    }

    public string room { get; }

    public override void Accept()
    {
        ChatManager.instance.calls.Call(room);
        ChatScreen.Open(room);
    }

    public override void Decline() => ChatManager.instance.calls.Stop(room);
}
