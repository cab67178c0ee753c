using KX.Engine;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// The queue of messages that the server hasn't confirmed yet. They are sent at the rate that the server allows, and again after a lost connection.
/// </summary>
internal sealed class Outbox(Action<ChatMsg> send)
{
    /// <summary>Seconds between two messages, and before a message that the server couldn't save is sent again.</summary>
    private const double Pause = 1.05, LongPause = 10;

    private readonly List<ChatMessage> waiting = [];
    private readonly HashSet<ChatMessage> pending = [];
    private double nextTime;
    private long lastMark;

    /// <summary>When to resend messages that the server couldn't save; null if there are none.</summary>
    private double? nextRetry;

    /// <summary>Adds a message to the queue, with the current time.</summary>
    public ChatMessage Write(string room, string text)
    {
        var player = SocialUtils.player;
        lastMark = long.Max(lastMark + 1, WallClock.UtcNow.Ticks); // unique even after a restart, so that the server doesn't ignore the message
        var message = new ChatMsg
        {
            room = room, msg = text, mark = lastMark, ts = WallClock.UtcNow.ToUnixTimeSeconds(),
            senderId = player.serverUserId, sender = player.userName, avatarIndex = player.avatarIndex, avatarBorderIndex = player.avatarBorderIndex,
        };
        var entry = new ChatMessage(message) { isPending = true };
        waiting.Add(entry);
        return entry;
    }

    public void Update()
    {
        if (Frame.RealTime >= nextRetry) ResendAll();
        if (Frame.RealTime < nextTime || waiting.Find(entry => !pending.Contains(entry)) is not { } next) return;
        nextTime = Frame.RealTime + Pause;
        pending.Add(next);
        send(next.message);
    }

    /// <summary>Marks all waiting messages as unsent, so that they are sent again.</summary>
    public void ResendAll()
    {
        nextRetry = null;
        pending.Clear();
    }

    /// <summary>Removes a message that the server has received.</summary>
    /// <returns>False if no message in this queue has this mark, for example because somebody else has sent it.</returns>
    public bool Remove(long mark)
    {
        if (Find(mark) is not { } entry) return false;
        pending.Remove(entry);
        return waiting.Remove(entry);
    }

    /// <returns>The message, if it was rejected for good; otherwise null.</returns>
    public ChatMessage? Reject(ChatRefusal refusal)
    {
        if (Find(refusal.mark) is not { } entry) return null;
        if (refusal.reason == ChatRefusal.NotSaved)
        {
            nextRetry ??= Frame.RealTime + LongPause; // other messages are still sent in the meantime
            entry.refusal = refusal.reason;
            return null;
        }
        pending.Remove(entry);
        if (refusal.reason == ChatRefusal.TooFast) return null;
        waiting.Remove(entry);
        (entry.isPending, entry.refusal) = (false, refusal.reason ?? ChatRefusal.Closed);
        return entry;
    }

    private ChatMessage? Find(long mark) => waiting.Find(entry => entry.message.mark == mark);
}
