using Server.Battles;
using Server.Battles.Rules;
using Server.Tests.Battles.Played;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>The server's side of a match whose clients say whatever a test wants, and whose clock it leads.</summary>
internal sealed class TestMatch
{
    private const int Step = 250, PingPeriod = 1000;

    private readonly Queue<Action> later = [];

    public readonly Matching.Result result;
    public readonly TestClient[] clients;
    public readonly MatchRules rules;
    public long now = 1_000_000;

    /// <summary>All persons whose match is settled, and how it stood then.</summary>
    public readonly Dictionary<Member, JudgedMatch> settled = [];

    /// <param name="people">All other seats of the map are for the computer players of one more client.</param>
    public TestMatch(int people = 2, string map = "maps/two-fords")
    {
        result = SeededMatch.Create(map, 1, [.. Enumerable.Range(1001, people).Select(id => (long)id)]);
        var members = SeededMatch.CreateMembers(result);
        clients = [.. members.Select(member => new TestClient(this, member))];
        foreach (var client in clients) client.member.client = client;
        var referee = new MatchReferee(SeededMatch.records, result);
        rules = new(result, members, new(() => now),
            (tick, commands, answer) => later.Enqueue(() => answer(referee.PlayUntil(tick, commands).Result)),
            (member, judged, answer) =>
            {
                settled.Add(member, judged);
                later.Enqueue(() => answer([new(MessageName.onBattleResults)]));
            });
    }

    public long startTime { get; private set; }

    /// <summary>Where everybody should be.</summary>
    public long tick => (now - startTime) / 33;

    /// <summary>Lets everybody load the match, and waits for its first tick.</summary>
    public TestMatch Start()
    {
        rules.Begin();
        foreach (var client in clients) client.Say(MessageName.SetProgress, new SetProgressData { value = 1, completed = true });
        startTime = clients[0].Hear<LoadedTO>(MessageName.onProgressReady).Single().gameStartTime;
        now = startTime;
        foreach (var client in clients) client.heard.Clear();
        return this;
    }

    /// <summary>Meanwhile all clients that play do what real ones do.</summary>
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
