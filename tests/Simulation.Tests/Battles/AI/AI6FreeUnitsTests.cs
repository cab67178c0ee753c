using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace Simulation.Tests.Battles.AI;

public class AI6FreeUnitsTests
{
    /// <summary>An enemy stands between the player's two buildings, with as many units as both together.</summary>
    [Theory]
    [InlineData(true, 40, 40)]
    [InlineData(true, 41, 0)]
    [InlineData(false, 40, 0)]
    public void FullArmyKeepsNoReserveAgainstComputerPlayers(bool isEnemyBot, int full, int expected)
    {
        var setup = new TestMatch().Add(-600, 0, 1, 20).Add(0, 0, 2, 40).Add(600, 0, 1, 20).CreateSetup();
        setup.matchingResult.connectedPlayers[1].isBot = isEnemyBot;
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        var player = battle.players.players[0];
        var shared = new AI6SharedComplexityInfo
        {
            reserveUnitsForCounterAttackFactor = 1, fullArmy = (float)full / player.army.GetUnitsMaxCount(),
        };
        var free = new AI6FreeUnits(new() { shared = shared }, player, new(player));
        free.Count([]);
        Assert.Equal(expected, free.total);
    }
}
