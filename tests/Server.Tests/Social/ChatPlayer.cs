using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

/// <summary>A player who chats with others, and can send any message to the server.</summary>
internal sealed class ChatPlayer
{
    private readonly LocalConnection connection;
    private GameServer? server;
    private readonly List<Message> received = [];
    private long mark;

    public readonly Player player;

    public ChatPlayer(GameServer server, string name)
    {
        player = new(server);
        player.Call(Calls.Profile.SaveName, new() { name = name });
        connection = new(client => this.server!.matches.Accept(client), () => 0);
        ConnectTo(server);
    }

    public long id => player.id;

    /// <summary>Connects to a server, which closes the previous connection.</summary>
    public void ConnectTo(GameServer server)
    {
        this.server = server;
        connection.Connect(new("", 0, server.matches.OpenTicket(player.id)));
    }

    public void Leave() => connection.Close();

    public void Befriend(ChatPlayer other)
    {
        player.Do(Calls.Friends.Add, new IdTO { id = other.id });
        other.player.Do(Calls.Friends.Add, new IdTO { id = id });
        player.Do(Calls.Friends.GetAll);
    }

    public string GetRoomWith(ChatPlayer other) => ChatRoomName.OfPair(id, other.id);

    public void Say(string room, string text, long mark = 0)
        => Send(MessageName.OnMsg,
            new ChatMsg
            {
                room = room, msg = text, mark = mark != 0 ? mark : ++this.mark, senderId = 7, sender = "Somebody else", ts = 1, number = 1,
            });

    public void Send(string name, ModelTO record) => Send(new(name, JSON.Serialize(record)));

    public void Send(Message message) => connection.SendData(message);

    /// <summary>The messages of a conversation, as a player who opens it sees them.</summary>
    public string Read(string room, int max = 50)
    {
        Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = max });
        return string.Join(' ', Await<ChatHistory>(MessageName.OnHistory).list!.Select(line => line.msg));
    }

    /// <summary>Waits for a message with this name from the server.</summary>
    public T Await<T>(string name) where T : class
    {
        Message found = default;
        Assert.True(SpinWait.SpinUntil(() => (found = Listen().Find(message => message.func == name)).func != null, TestTimeout.Longest),
            $"{name} hasn't come");
        received.Remove(found);
        return JSON.Deserialize<T>(found.msg)!;
    }

    /// <summary>Returns all chat messages, after the server has processed everything that was sent before.</summary>
    public string[] Receive()
    {
        Assert.True(server!.conversations.Finish().Wait(TestTimeout.Longest));
        var lines = Listen().Where(message => message.func == MessageName.OnMsg).Select(message => JSON.Deserialize<ChatMsg>(message.msg)!).ToArray();
        received.Clear();
        return [.. lines.Select(line => $"{line.sender}: {line.msg}")];
    }

    private List<Message> Listen()
    {
        while (connection.TryReceive(out var message, out _)) received.Add(message);
        return received;
    }
}
