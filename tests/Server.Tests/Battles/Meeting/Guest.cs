using Server.Battles;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Meeting;

/// <summary>A client that says only what a test wants.</summary>
internal sealed class Guest
{
    private readonly LinePair line;

    public readonly string ticket;

    public long person { get; init; }

    public Guest(MatchServer server, string ticket)
    {
        (this.ticket, line) = (ticket, new(server.Accept, () => 0));
        line.Connect(new("", 0, ticket));
    }

    /// <summary>Goes into a match with computer players.</summary>
    public Matching.Result Play()
    {
        Search();
        Say(MessageName.Ready);
        var match = Hear<Matching.Result>(MessageName.onReady);
        Load();
        AwaitStart();
        return match;
    }

    public void Load() => Say(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });

    /// <summary>Waits until the others have loaded the match, too, also computer players.</summary>
    public void AwaitStart() => Assert.True(SpinWait.SpinUntil(() => Hear().Contains("Match.onProgressReady"), Patience.Longest));

    public void Close() => line.Close();

    /// <param name="wish">What kind of match they want; none for the usual one.</param>
    public void Search(Matching.Parameters? wish = null) => Say(MessageName.Match, wish ?? new() { exact = RulesMark.Current });

    public void Say(string name, object? record = null) => line.SendData(new(name, record == null ? "" : JSON.Serialize(record)));

    public void Act(string way)
    {
        if (way == MessageName.Match) Search();
        else Say(way);
    }

    /// <summary>The names of all messages since the last time.</summary>
    public string[] Hear() => Array.ConvertAll(Listen(), message => message.func);

    public Message[] Listen()
    {
        var heard = new List<Message>();
        while (line.TryReceive(out var message, out _)) heard.Add(message);
        return [.. heard];
    }

    /// <summary>Who is there for the same match, or plays it, as they have heard last.</summary>
    public Matching.Result HearCompany() => JSON.Deserialize<Matching.Result>(Listen().Last(message => message.func == MessageName.onUpdate).msg)!;

    /// <summary>What was said about something, among all that was said, or is said in a moment.</summary>
    public T Hear<T>(string name)
    {
        Message message = default;
        var isSaid = SpinWait.SpinUntil(() => line.TryReceive(out message, out _) && message.func == name, Patience.Longest);
        Assert.True(isSaid, $"Nobody has said {name}");
        return JSON.Deserialize<T>(message.msg)!;
    }
}
