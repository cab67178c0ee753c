using KX.Engine;
using Server.Machines;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>A server with a newer program has joined an older one.</summary>
[Trait("Store", "any")]
public sealed class HandoverTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public async Task TheNewerOneDoesAllThatChangesPeople()
    {
        var (older, newer) = (servers[0], servers[1]);
        var ann = new Player(older);
        newer.otherServers.Join(() => new(newer.otherServers.own, "localhost", 0, "", 0, false) { program = KnownServer.OwnProgram + 1 });
        Assert.True(SpinWait.SpinUntil(() => older.otherServers.all.Count > 0, Patience.Longest));
        var changes = 0;
        older.people.Saved += _ => Assert.Fail("The older one has saved somebody");
        newer.people.Saved += _ => changes++;

        ann.Do(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = """{"c":2}""" });
        Assert.Equal(ErrorCode.NOT_FOUND, ann.Fail(Calls.Friends.Add, new IdTO { id = 5 }));
        var match = Win(ann, older.clock.GetDate());
        var drop = await older.matchWork.Settle(ann.id, match);
        Assert.True(drop.experience > 0 && match.players![0].gold > 0);
        Assert.Equal(0, (await older.matchWork.Settle(ann.id, match)).experience);
        Assert.True(changes >= 2);
    }

    private static HistoryListTO.HistoryItem Win(Player player, long now) => new()
    {
        matchId = 1,
        matcher = (int)BattleType.Rating,
        startBattleTime = now - 240_000,
        endBattleTime = now,
        players =
        [
            new() { userInfo = new() { userId = player.id }, heroClientId = 1, isRated = true, win = true },
            new() { userInfo = new() { userId = -1 }, heroClientId = 2 },
        ],
    };
}
