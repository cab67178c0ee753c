using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles;

public class SoulTests
{
    [Theory]
    [InlineData(PointInfo.Type.Graveyard, false, 1)]
    [InlineData(PointInfo.Type.Graveyard, true, 1)]
    [InlineData(PointInfo.Type.Smithy, false, 1)]
    [InlineData(PointInfo.Type.Smithy, true, 0)]
    public void ASoulArrivesUnlessItsBuildingChangesHands(PointInfo.Type type, bool isCaught, int arrives)
    {
        var battle = new TestMatch().Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 0, 1, 3, type).Load();
        var target = battle.gameplay.points[2];
        battle.units.souls.SpawnSoul(battle.players.players[0], new Vector2(0, 200), target);
        battle.Run(30);
        if (isCaught) target.SetOwner(battle.players.players[1]);
        Assert.Equal(3, target.garrison.value);
        battle.Run(2);
        Assert.Equal(3 + arrives, target.garrison.value);
        Assert.Equal(0, battle.currentState.lists.value.souls.first);
    }

    [Fact]
    public void SoulLeavesAfterDelayOfItsDeathCause()
    {
        var match = new TestMatch().Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 0, 1, 3, PointInfo.Type.Smithy);
        match.parameters.souls.soulsProperties = [new() { effectType = DeathCause.FireDeath, delay = 1 }];
        var battle = match.Load();
        battle.units.souls.SpawnSoul(battle.players.players[0], new Vector2(0, 200), battle.gameplay.points[2], DeathCause.FireDeath);
        battle.Run(60);
        Assert.Equal(3, battle.gameplay.points[2].garrison.value);
        battle.Run(3);
        Assert.Equal(4, battle.gameplay.points[2].garrison.value);
    }

    /// <summary>One unit dies on its way. Four die at the building together with four defenders, and two of these deaths make one soul.</summary>
    [Theory]
    [InlineData(1, 1 + 4)]
    [InlineData(0, 0)]
    public void GraveyardReceivesSoulsExceptOfNeutralAttacks(int attacker, int souls)
    {
        var battle = new TestMatch().Add(-300, 0, attacker, 5).Add(300, 0, 2, 20).Add(0, 300, 0, 3, PointInfo.Type.Graveyard).Load();
        var points = battle.gameplay.points;
        var group = points[0].garrison.Go(points[1], 5)!;
        battle.AdvanceTick();
        foreach (var unit in group.units)
            if (unit.values.splineIndex == 0) unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero);
        battle.Run(400);
        Assert.Equal(3 + souls, points[2].garrison.value);
    }
}
