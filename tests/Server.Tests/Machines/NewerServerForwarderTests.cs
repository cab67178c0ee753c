using KX.Engine;
using Server.Machines;
using Server.Tests.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>A server with a newer version of the program has joined an older one.</summary>
[Trait("Store", "any")]
public sealed class NewerServerForwarderTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly GameServer[] servers;

    public NewerServerForwarderTests() => servers = TestStore.OpenServers(2, time);

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public async Task OlderServerForwardsAllChangesToTheNewerOne()
    {
        var (older, newer, ann) = (servers[0], servers[1], Begin());
        var changes = 0;
        older.players.Saved += _ => Assert.Fail("The older one has saved somebody");
        newer.players.Saved += _ => changes++;

        ann.Do(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = """{"c":2}""" });
        Assert.Equal(ErrorCode.NOT_FOUND, ann.Fail(Calls.Friends.Add, new IdTO { id = 5 }));
        var match = Win(ann, older.clock.GetUnixTime());
        var drop = await older.playerDocumentUpdates.Settle(ann.id, match);
        Assert.True(drop.experience > 0 && match.players![0].gold > 0);
        Assert.Equal(0, (await older.playerDocumentUpdates.Settle(ann.id, match)).experience);
        Assert.True(changes >= 2);
    }

    /// <summary>The older server was frozen in the middle of a call. Its caller has repeated the call elsewhere, and would pay twice.</summary>
    [Fact]
    public async Task OutdatedCallsAreNotForwarded()
    {
        var ann = Begin();
        var answer = await servers[0].calls.Answer(new(Calls.Shop.BuyGold.path, ann.token), _ =>
        {
            time.Pass(60);
            return Task.FromResult("""{"data":{"count":20}}""");
        });
        Assert.Equal(ErrorCode.TIMEOUT, JSON.Deserialize<ResponseData<ModelTO>>(answer)!.error?.code);
    }

    /// <summary>Lets the newer server join after a player has connected to the older one.</summary>
    private Player Begin()
    {
        var (older, newer, ann) = (servers[0], servers[1].otherServers, new Player(servers[0]));
        newer.Join(() => new(newer.own, "localhost", 0, "", 0, false) { program = ServerInfo.OwnProgram + 1 });
        Assert.True(SpinWait.SpinUntil(() => older.otherServers.all.Count > 0, TestTimeout.Longest));
        return ann;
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
