using KX.Engine;
using Server.Battles.Judging;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.Battles;

[Collection(nameof(NonParallelTests))]
public sealed class MatchRefereeTests
{
    /// <summary>The commands arrive late and in pieces, and some come from the server.</summary>
    [Theory]
    [InlineData("maps/two-fords", 1)]
    [InlineData("maps/three-wells", 2)]
    [InlineData("maps/thunder-heath", 3)]
    public async Task RefereeReachesTheSameResultAsThePlayers(string map, long seed)
    {
        var live = new LiveMatch(map, seed, 1001, 1002);
        var referee = new MatchReferee(SeededMatch.records, live.result);
        var news = new Queue<string>(["OnPlayerDisconnected_RPC", "OnPlayerConnectionPoor_RPC", "OnPlayerConnected_RPC",
            "OnPlayerDefeatTimeout_RPC"]);
        ReplaySnapshot snapshot;
        do
        {
            if (news.TryDequeue(out var command)) live.Say(command, player: 1);
            var commands = live.Play(ticks: 300);
            snapshot = await referee.PlayUntil(live.battle.tick, commands);
            if (!snapshot.isOver)
                Assert.Equal((live.battle.tick, live.battle.currentState.GetFullHash(), live.battle.currentState.GetStateHash()),
                    (snapshot.tick, snapshot.fullHash, snapshot.stateHash));
        }
        while (!snapshot.isOver);
        live.Play(ticks: 300); // the players first wait for late commands
        Assert.True(live.battle.isOver);
        Assert.Equal(live.battle.players.players.Select(player => (player.values.winner, player.status.defeatStatus)),
            snapshot.sides.Select(side => (side.won, side.reason)));
        Assert.Single(snapshot.sides, side => side.won);
    }

    [Fact]
    public async Task LastPlayerWinsWhenAllSurrenderAtOnce()
    {
        var referee = new MatchReferee(SeededMatch.records, SeededMatch.Create("maps/two-fords", 1, 1001, 1002));
        var snapshot = await referee.PlayUntil(100, [GiveUp(0), GiveUp(1)]);
        Assert.Equal([(false, DefeatStatus.Surrender), (true, DefeatStatus.None)], snapshot.sides.Select(side => (side.won, side.reason)));
        Assert.Same(snapshot, await referee.PlayUntil(200, [])); // without the battle, which uses much memory

        static NetworkPackage GiveUp(byte player) => new(new(50, player, 0), NetworkGroup.Players, (ushort)(player + 1), "OnPlayerSurrender_RPC", []);
    }

    [Fact]
    public void RecordsOfMatchesAreReadWithoutFault()
    {
        var errors = new List<string>();
        Log.Written += Listen;
        var records = MatchRecords.Load();
        Log.Written -= Listen;
        Assert.Empty(errors);
        Assert.All(records.Get<MapHeader>(), map => Assert.NotEmpty(MatchRecords.Load(map).points.list));

        void Listen(LogLevel level, string text, Exception? error)
        {
            if (level >= LogLevel.Warning) errors.Add(text); // the last match of another test may still be logging skills
        }
    }
}
