using Server.Battles;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Matchmaking;

/// <summary>A client that sends only what the test tells it to.</summary>
internal sealed class Guest
{
    private readonly LocalConnection connection;

    public readonly string ticket;

    public long person { get; init; }

    public Guest(MatchServer server, string ticket)
    {
        (this.ticket, connection) = (ticket, new(server.Accept, () => 0));
        connection.Connect(new("", 0, ticket));
    }

    /// <summary>Plays a match against computer players.</summary>
    public Matching.Result Play()
    {
        Search();
        Say(MessageName.Ready);
        var match = Receive<Matching.Result>(MessageName.onReady);
        Load();
        AwaitStart();
        return match;
    }

    public void Load() => Say(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });

    /// <summary>Waits until all others have loaded the match, including computer players.</summary>
    public void AwaitStart() => Assert.True(SpinWait.SpinUntil(() => Receive().Contains("Match.onProgressReady"), TestTimeout.Longest));

    public void Close() => connection.Close();

    /// <param name="parameters">The type of match; null for the usual one.</param>
    public void Search(Matching.Parameters? parameters = null) => Say(MessageName.Match, parameters ?? new() { exact = RulesHash.Current });

    public void Say(string name, object? record = null) => connection.SendData(new(name, record == null ? "" : JSON.Serialize(record)));

    public void Act(string way)
    {
        if (way == MessageName.Match) Search();
        else Say(way);
    }

    /// <summary>The names of all messages since the last call.</summary>
    public string[] Receive() => Array.ConvertAll(Listen(), message => message.func);

    public Message[] Listen()
    {
        var received = new List<Message>();
        while (connection.TryReceive(out var message, out _)) received.Add(message);
        return [.. received];
    }

    /// <summary>The members of the same match, according to the last message about them.</summary>
    public Matching.Result ReceiveCompany() => JSON.Deserialize<Matching.Result>(Listen().Last(message => message.func == MessageName.onUpdate).msg)!;

    /// <summary>Waits for the message with this name, and skips others.</summary>
    public T Receive<T>(string name)
    {
        Message message = default;
        var isSaid = SpinWait.SpinUntil(() => connection.TryReceive(out message, out _) && message.func == name, TestTimeout.Longest);
        Assert.True(isSaid, $"Nobody has said {name}");
        return JSON.Deserialize<T>(message.msg)!;
    }
}
