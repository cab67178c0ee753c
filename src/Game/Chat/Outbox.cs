using KX.Engine;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// The queue of messages that the server hasn't received yet. They are sent one at a time at the allowed rate, and again after each reconnection.
/// </summary>
internal sealed class Outbox(Action<ChatMsg> send)
{
    /// <summary>Seconds between two messages, and after a message that the server couldn't save.</summary>
    private const double Pause = 1.05, LongPause = 10;

    private readonly List<ChatLine> waiting = [];
    private readonly HashSet<ChatLine> underway = [];
    private double nextTime;
    private long lastMark;

    /// <summary>When to resend messages that the server couldn't save; null if there are none.</summary>
    private double? nextTry;

    /// <summary>Adds a message to the queue, with the current time.</summary>
    public ChatLine Write(string room, string text)
    {
        var player = SocialUtils.player;
        lastMark = long.Max(lastMark + 1, WallClock.UtcNow.Ticks); // the server remembers earlier marks, even after a restart
        var message = new ChatMsg
        {
            room = room, msg = text, mark = lastMark, ts = WallClock.UtcNow.ToUnixTimeSeconds(),
            senderId = player.serverUserId, sender = player.userName, avatarIndex = player.avatarIndex, avatarBorderIndex = player.avatarBorderIndex,
        };
        var line = new ChatLine(message) { isOnWay = true };
        waiting.Add(line);
        return line;
    }

    public void Update()
    {
        if (Frame.RealTime >= nextTry) BeginAnew();
        if (Frame.RealTime < nextTime || waiting.Find(line => !underway.Contains(line)) is not { } next) return;
        nextTime = Frame.RealTime + Pause;
        underway.Add(next);
        send(next.message);
    }

    /// <summary>Resends all messages, because it is unknown which ones have arrived before the connection was lost.</summary>
    public void BeginAnew()
    {
        nextTry = null;
        underway.Clear();
    }

    /// <summary>Removes a message that the server has received.</summary>
    public void Remove(long mark)
    {
        if (Find(mark) is not { } line) return;
        waiting.Remove(line);
        underway.Remove(line);
    }

    /// <returns>The message, if it was rejected for good; otherwise null.</returns>
    public ChatLine? Refuse(ChatRefusal refusal)
    {
        if (Find(refusal.mark) is not { } line) return null;
        if (refusal.reason == ChatRefusal.NotSaved)
        {
            nextTry ??= Frame.RealTime + LongPause; // meanwhile, messages in rooms can still be sent, since the server doesn't save them
            line.refusal = refusal.reason;
            return null;
        }
        underway.Remove(line);
        if (refusal.reason == ChatRefusal.TooFast) return null;
        waiting.Remove(line);
        (line.isOnWay, line.refusal) = (false, refusal.reason ?? ChatRefusal.Closed);
        return line;
    }

    private ChatLine? Find(long mark) => waiting.Find(line => line.message.mark == mark);
}
