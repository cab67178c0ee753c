using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.HUD;
using VL2.Managers;
using Network = VL2.Gameplay.Modules.Network.Module;

namespace Gameplay.Tests.HUD;

public sealed class SuggestedAttackTests
{
    /// <summary>The number of ticks between two looks at the screen, for a player who thinks a lot; and the limit of four minutes.</summary>
    private const int Pause = 150, MaxTicks = 7200;

    /// <summary>The opponents are the weakest bots, as the server chooses them for new players.</summary>
    [Theory]
    [InlineData(1, 0.5f)]
    [InlineData(1, 1)]
    [InlineData(2, 0.5f)]
    [InlineData(2, 1)]
    [InlineData(3, 0.5f)]
    [InlineData(3, 1)]
    public void FollowingTheSuggestedAttacksWinsTheFirstBattle(int seed, float share)
    {
        DatabaseManager.LoadIfNeeded();
        var first = DatabaseManager.GetFilteredFirst<FirstStartInfo>()!.mapId;
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == first)!;
        var parameters = new VL2.Managers.Multiplayer.Matching.Parameters { emulator = true, aiComplexity = AIComplexity.Easy };
        var clock = new ManualClock();
        var seats = MatchRecords.AssignSeats(map, seed * 7919, parameters, new() { id = LocalPlayerIds.UserId });
        var battle = new Battle(MatchFactory.Create(map, seats, parameters),
            new()
            {
                clock = clock,
                createModule = (slot, battle) => slot == ModuleSlot.AI ? new VL2.Gameplay.Modules.AI.Module(battle) : null,
            });
        battle.Load();
        battle.Start();
        var player = battle.players.players.Single(player => !player.isBot);
        while (!battle.isOver && battle.tick < MaxTicks)
        {
            clock.now += Network.ONE_TICK_TIME_MS;
            battle.clock.UpdateTick();
            if (battle.tick % Pause == 0 && SuggestedAttack.Find(player, share) is { } next) player.MoveUnits(next.from, next.to, share);
        }
        Assert.True(player.values.winner, $"Nobody has won after {battle.time.GetBattleTime():0} seconds");
    }
}
