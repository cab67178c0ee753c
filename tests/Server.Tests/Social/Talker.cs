using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

/// <summary>Somebody who talks with others, and can say whatever they like to the server.</summary>
internal sealed class Talker
{
    private readonly LinePair line;
    private GameServer? server;
    private readonly List<Message> heard = [];
    private long mark;

    public readonly Player player;

    public Talker(GameServer server, string name)
    {
        player = new(server);
        player.Call(Calls.Profile.SaveName, new() { name = name });
        line = new(client => this.server!.matches.Accept(client), () => 0);
        ConnectTo(server);
    }

    public long id => player.id;

    /// <summary>Connects them to a server, which ends their last line.</summary>
    public void ConnectTo(GameServer server)
    {
        this.server = server;
        line.Connect(new("", 0, server.matches.OpenTicket(player.id)));
    }

    public void Leave() => line.Close();

    public void Befriend(Talker other)
    {
        player.Do(Calls.Friends.Add, new IdTO { id = other.id });
        other.player.Do(Calls.Friends.Add, new IdTO { id = id });
        player.Do(Calls.Friends.GetAll);
    }

    public string GetRoomWith(Talker other) => ChatRoomName.OfPair(id, other.id);

    public void Say(string room, string text, long mark = 0)
        => Send(MessageName.OnMsg,
            new ChatMsg
            {
                room = room, msg = text, mark = mark != 0 ? mark : ++this.mark, senderId = 7, sender = "Somebody else", ts = 1, number = 1,
            });

    public void Send(string name, ModelTO record) => Send(new(name, JSON.Serialize(record)));

    public void Send(Message message) => line.SendData(message);

    /// <summary>The lines of a conversation, as somebody finds them who opens it.</summary>
    public string Read(string room, int most = 50)
    {
        Send(MessageName.GetHistory, new GetHistory { room = room, historyCount = most });
        return string.Join(' ', Await<ChatHistory>(MessageName.OnHistory).list!.Select(line => line.msg));
    }

    /// <summary>Waits until the server has said something of this name.</summary>
    public T Await<T>(string name) where T : class
    {
        Message found = default;
        Assert.True(SpinWait.SpinUntil(() => (found = Listen().Find(message => message.func == name)).func != null, Patience.Longest),
            $"{name} hasn't come");
        heard.Remove(found);
        return JSON.Deserialize<T>(found.msg)!;
    }

    /// <summary>All that has come, once the server has done what it was asked before.</summary>
    public string[] Hear()
    {
        Assert.True(server!.conversations.Finish().Wait(Patience.Longest));
        var lines = Listen().Where(message => message.func == MessageName.OnMsg).Select(message => JSON.Deserialize<ChatMsg>(message.msg)!).ToArray();
        heard.Clear();
        return [.. lines.Select(line => $"{line.sender}: {line.msg}")];
    }

    private List<Message> Listen()
    {
        while (line.TryReceive(out var message, out _)) heard.Add(message);
        return heard;
    }
}
