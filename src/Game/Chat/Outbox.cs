using KX.Engine;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>
/// Holds what the player has said and the server doesn't have yet. It leaves line after line, as fast as the server listens, and again with each
/// new line.
/// </summary>
internal sealed class Outbox(Action<ChatMsg> send)
{
    /// <summary>Seconds between two lines, and after one that the server couldn't keep.</summary>
    private const double Pause = 1.05, LongPause = 10;

    private readonly List<ChatLine> waiting = [];
    private readonly HashSet<ChatLine> underway = [];
    private double nextTime;
    private long lastMark;

    /// <summary>When to send once more what the server couldn't keep.</summary>
    private double? nextTry;

    /// <summary>Writes down what the player says, and when. It leaves as soon as the server listens.</summary>
    public ChatLine Write(string room, string text)
    {
        var player = SocialUtils.player;
        lastMark = long.Max(lastMark + 1, WallClock.UtcNow.Ticks); // the server remembers those of earlier starts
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

    /// <summary>Sends all lines anew, since nobody knows what has arrived of the last one.</summary>
    public void BeginAnew()
    {
        nextTry = null;
        underway.Clear();
    }

    /// <summary>Removes a line that the server has.</summary>
    public void Remove(long mark)
    {
        if (Find(mark) is not { } line) return;
        waiting.Remove(line);
        underway.Remove(line);
    }

    /// <returns>The line, if the server will never take it.</returns>
    public ChatLine? Refuse(ChatRefusal refusal)
    {
        if (Find(refusal.mark) is not { } line) return null;
        if (refusal.reason == ChatRefusal.NotSaved)
        {
            nextTry ??= Frame.RealTime + LongPause; // what is said in rooms needs no saving, so it leaves meanwhile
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
