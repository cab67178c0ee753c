using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Playthrough.ManyServers;

/// <summary>Simulates a player who writes to a friend. Like the game, they send a message again until it has come back to them.</summary>
internal sealed class FriendChat
{
    // Durations in milliseconds.
    private const int Pause = 4000, ResendTimeout = 3000;

    private readonly MultiplayerManager connection;
    private readonly string room;
    private readonly List<long> said = [];
    private long mark = 1, nextTime;

    public FriendChat(MultiplayerManager connection, long person, long friend)
    {
        (this.connection, room) = (connection, ChatRoomName.OfPair(person, friend));
        connection.Subscribe<ChatMsg>(MessageName.OnMsg, message =>
        {
            if (message.senderId != person || message.mark != mark || kept != null) return;
            said.Add(mark++);
            nextTime = TimeProvider.System.GetMonotonicTime() + Pause;
        });
        connection.Subscribe<ChatHistory>(MessageName.OnHistory, history =>
            kept = [.. history.list!.Where(old => old.senderId == person).Select(old => old.mark)]);
    }

    /// <summary>The number of messages that have come back from the server.</summary>
    public int count => said.Count;

    /// <summary>The messages that the servers have stored; null until they have been asked for.</summary>
    public long[]? kept { get; private set; }

    /// <summary>Runs one frame.</summary>
    /// <param name="isTired">Whether the player should stop writing, and read all messages once more.</param>
    public void Update(bool isTired)
    {
        if (!connection.isAccepted || kept != null || TimeProvider.System.GetMonotonicTime() < nextTime) return;
        nextTime = TimeProvider.System.GetMonotonicTime() + ResendTimeout;
        if (isTired) connection.Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = 100 });
        else connection.Send(MessageName.OnMsg, new ChatMsg { room = room, mark = mark, msg = $"Look at line {mark}!" });
    }

    /// <summary>Lists what is wrong with the messages that the servers have stored.</summary>
    public IEnumerable<string> FindErrors()
    {
        if (kept == null) yield return "can't read their own chat messages";
        else if (said.Except(kept).ToArray() is { Length: > 0 } lost) yield return $"has lost {lost.Length} chat messages";
        else if (kept.Distinct().Count() < kept.Length) yield return "has chat messages that are stored twice";
    }
}
