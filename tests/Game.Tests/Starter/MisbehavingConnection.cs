using System.Text.Json.Nodes;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.Online;

namespace Game.Tests.Starter;

/// <summary>
/// A connection to a server that mostly answers correctly, but sometimes plays a trick or sends messages that nobody has requested. Each one has a
/// favourite trick and a favourite message.
/// </summary>
internal sealed class MisbehavingConnection : IMatchConnection
{
    /// <summary>Seconds during which it sometimes repeats a message, and the interval between the repetitions.</summary>
    private const double Obsession = 3, Beat = 0.1;

    private readonly Random random;
    private readonly RecordFuzzer recordFuzzer;
    private readonly UnrequestedMessages unrequested;
    private readonly Trick favouriteTrick;
    private readonly string favouriteWord;
    private readonly Queue<Message> waiting = [];
    private string word = "";
    private double nextWord, endOfObsession;
    private bool isOpen;

    public MisbehavingConnection(int seed, long userId)
    {
        (random, recordFuzzer) = (new(seed), new(seed) { many = 100, longest = 10_000 });
        unrequested = new(userId, random);
        favouriteTrick = Choose(Enum.GetValues<Trick>());
        favouriteWord = Choose(UnrequestedMessages.all);
    }

    private enum Trick
    {
        None,
        Silence,
        Refusal,
        Farewell,
        Loss,
        Move,
        Twice,
    }

    /// <summary>What it has sent and when, to find the cause of an error.</summary>
    public List<string> said { get; } = [];

    public bool IsValid() => isOpen;

    public void Connect(MatchAddress address)
    {
        Close();
        isOpen = true;
        SendData(new(MessageName.Connect, address.ticket));
    }

    public void SendData(Message message)
    {
        if (!isOpen) return;
        var answers = unrequested.Answer(message);
        Say(ChooseTrick(message) switch
        {
            Trick.Silence => [],
            Trick.Refusal => [MessageName.onCustomJoinFailed],
            Trick.Farewell => [MessageName.onCustomLeave, MessageName.Disconnected],
            Trick.Loss => [MessageName.onDisconnect],
            Trick.Move => [MessageName.onMove],
            Trick.Twice => [.. answers, .. answers],
            _ => answers,
        });
    }

    public bool TryReceive(out Message message, out long time)
    {
        if (isOpen && Frame.RealTime >= nextWord) Chatter();
        time = ConnectionClock.GetMonotonicTime();
        return waiting.TryDequeue(out message);
    }

    public void Close()
    {
        isOpen = false;
        waiting.Clear();
    }

    /// <summary>Every third request is answered with a trick. Without correct times nothing would start.</summary>
    private Trick ChooseTrick(Message asked)
        => asked.func == MessageName.Ping || random.Next(3) > 0 ? Trick.None
            : random.Next(2) == 0 ? favouriteTrick : Choose(Enum.GetValues<Trick>());

    private void Chatter()
    {
        var isObsessed = Frame.RealTime < endOfObsession;
        if (!isObsessed)
        {
            word = random.Next(3) == 0 ? favouriteWord : Choose(UnrequestedMessages.all);
            if (random.Next(5) == 0) endOfObsession = Frame.RealTime + Obsession;
        }
        nextWord = Frame.RealTime + (isObsessed ? Beat : 2 * random.NextDouble());
        Say([word]);
    }

    private void Say(string[] names)
    {
        foreach (var name in names)
        {
            said.Add($"{Frame.RealTime:0.0} {name}");
            waiting.Enqueue(random.Next(4) == 0 ? Spoil(unrequested.Say(name)) : unrequested.Say(name));
        }
    }

    private Message Spoil(Message message)
    {
        if (!message.msg.StartsWith('{')) return message;
        var (record, known) = (JsonNode.Parse(message.msg)!, recordFuzzer.done.Count);
        recordFuzzer.SpoilRecord(message.func, record);
        said.AddRange(recordFuzzer.done.Skip(known));
        var spoiled = record.ToJsonString();
        return spoiled.Length < MessageCodec.maxStringLength ? message with { msg = spoiled } : message; // a connection can't carry more
    }

    private T Choose<T>(T[] choices) => choices[random.Next(choices.Length)];
}
