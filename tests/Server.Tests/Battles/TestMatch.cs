using Server.Battles;
using Server.Battles.Judging;
using Server.Battles.Rules;
using Server.Tests.Battles.Played;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>The server's side of a match whose clients send whatever the test wants, with a simulated clock.</summary>
internal sealed class TestMatch
{
    private const int Step = 250, PingPeriod = 1000;

    private readonly Queue<Action> later = [];

    public readonly Matching.Result result;
    public readonly TestClient[] clients;
    public readonly MatchRules rules;
    public long now = 1_000_000;

    /// <summary>The members whose result was settled, and the state of the match at that time.</summary>
    public readonly Dictionary<MatchMember, ReplaySnapshot> settled = [];

    /// <param name="peopleCount">The number of human players. One more client controls computer players on all other seats of the map.</param>
    public TestMatch(int peopleCount = 2, string map = "maps/two-fords")
    {
        result = SeededMatch.Create(map, 1, [.. Enumerable.Range(1001, peopleCount).Select(id => (long)id)]);
        var members = SeededMatch.CreateMembers(result);
        clients = [.. members.Select(member => new TestClient(this, member))];
        foreach (var client in clients) client.member.client = client;
        var referee = new MatchReferee(SeededMatch.records, result);
        rules = new(result, members, new(() => now),
            (tick, commands, answer) => later.Enqueue(() => answer(referee.PlayUntil(tick, commands).Result)),
            (member, snapshot, answer) =>
            {
                settled.Add(member, snapshot);
                later.Enqueue(() => answer([new(MessageName.onBattleResults)]));
            });
    }

    public long startTime { get; private set; }

    /// <summary>The tick that all clients should have reached.</summary>
    public long tick => (now - startTime) / 33;

    /// <summary>Lets all clients load the match, and advances the clock to its first tick.</summary>
    public TestMatch Start()
    {
        rules.Begin();
        foreach (var client in clients) client.Say(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
        startTime = clients[0].Receive<LoadedTO>(MessageName.onProgressReady).Single().gameStartTime;
        now = startTime;
        foreach (var client in clients) client.heard.Clear();
        return this;
    }

    /// <summary>Advances the clock. Meanwhile all active clients do what real ones do.</summary>
    public void Pass(double seconds)
    {
        for (var end = now + seconds * 1000; now < end;)
        {
            now += Step;
            foreach (var client in clients)
                if (client is { isPlaying: true, member.client: not null }) Play(client);
            rules.Update();
            while (later.TryDequeue(out var action)) action();
        }
    }

    private void Play(TestClient client)
    {
        if ((now - startTime) % PingPeriod < Step) client.Ping(tick);
        if (client.heard.LastOrDefault() is not { func: MessageName.onSyncedTill } last) return;
        var asked = JSON.Deserialize<SyncedTill>(last.msg)!.tick - 1;
        client.Say(MessageName.StateData, new StateData { tick = asked, hash = client.getHash(asked) });
        client.heard.Add(default);
    }
}

/// <summary>Sends to the match server what the test wants, and records what it receives.</summary>
internal sealed class TestClient(TestMatch match, MatchMember member) : IClient
{
    private ushort order;

    public readonly MatchMember member = member;
    public readonly List<Message> heard = [];

    /// <summary>Whether the client reports its tick regularly, as a real one does.</summary>
    public bool isPlaying = true;

    /// <summary>The hash of the client's match at a tick.</summary>
    public Func<long, int> getHash = _ => 0;

    public bool isClosed { get; private set; }

    public byte player => member.players[0];

    /// <summary>The commands that were received from others and from the server.</summary>
    public IEnumerable<NetworkPackage> commands
        => Receive(MessageName.onNotifyGame).Select(text => NetworkRPC.Deserialize(Convert.FromHexString(text)));

    void IClient.Send(Message message) => heard.Add(message);

    void IClient.Close() => isClosed = true;

    public IEnumerable<string> Receive(string name) => heard.Where(message => message.func == name).Select(message => message.msg);

    public IEnumerable<T> Receive<T>(string name) => Receive(name).Select(text => JSON.Deserialize<T>(text)!);

    public void Say(string name, ModelTO? record = null) => match.rules.Handle(member, new(name, record == null ? "" : JSON.Serialize(record)));

    /// <returns>The command in the format in which it is sent.</returns>
    public string Give(NetworkPackage command)
    {
        var text = Convert.ToHexStringLower(NetworkRPC.Serialize(command));
        match.rules.Handle(member, new(MessageName.NotifyGame, text));
        return text;
    }

    /// <summary>A command that doesn't change the match.</summary>
    public NetworkPackage Emotion(long tick)
        => new(new(tick, player, order++), NetworkGroup.Players, (ushort)(player + 1), "SendEmotion_RPC", [1]);

    public void Ping(long tick) => Say(MessageName.Ping, new PingTO { ms = 1, tick = (int)tick });
}
