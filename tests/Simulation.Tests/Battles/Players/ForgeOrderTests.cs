using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers.Multiplayer;

namespace Simulation.Tests.Battles;

public class ForgeOrderTests
{
    [Theory]
    [InlineData(20, 0.5f, 10)]
    [InlineData(7, 0.5f, 3)]
    [InlineData(3, 0.1f, 1)]
    public void MoveUnitsSendsGivenShareOfGarrison(int units, float part, int sent)
    {
        var battle = Load(units);
        Assert.True(Mine(battle).MoveUnits([Point(battle, 0)], Point(battle, 1), part));
        Assert.Equal([sent], Sent(battle));
    }

    [Fact]
    public void MoveUnitsReturnsFalseIfNoUnitsLeave()
    {
        var battle = Load(0);
        Assert.False(Mine(battle).MoveUnits([], Point(battle, 1), 1));
        Assert.False(Mine(battle).MoveUnits([Point(battle, 0)], Point(battle, 1), 1));
        Assert.False(Mine(battle).MoveUnits([Point(battle, 1)], Point(battle, 0), 1));
        Assert.False(Mine(battle).MoveUnits([Point(battle, 2)], Point(battle, 2), 1));
        Assert.Empty(Sent(battle));
    }

    /// <summary>Impossible commands come from modified clients, or arrive too late.</summary>
    [Theory]
    [InlineData(new[] { 1 }, new[] { 5 }, 0)]
    [InlineData(new[] { 0 }, new[] { -5 }, 1)]
    [InlineData(new[] { 0 }, new[] { 5 }, 0)]
    [InlineData(new[] { 0 }, new[] { 5 }, 99)]
    [InlineData(new[] { 0 }, new[] { 5 }, -1)]
    [InlineData(new[] { 99, -1 }, new[] { 5, 5 }, 1)]
    [InlineData(new[] { 0 }, new[] { 5, 5 }, 1)]
    public void ImpossibleMovesDoNothing(int[] from, int[] counts, int to)
    {
        var battle = Load(20);
        Receive(battle, "MoveUnits_RPC", from.ToList(), counts.ToList(), to);
        Assert.Empty(Sent(battle));
    }

    [Theory]
    [InlineData(InputAction.UpgradeToNextLevel, PointInfo.Type.House, 2)]
    [InlineData(InputAction.ConvertToTower, PointInfo.Type.Tower, 1)]
    [InlineData(InputAction.ConvertToSmithy, PointInfo.Type.Smithy, 1)]
    public void UpgradeBuildingsChangesTypeOrLevelOfOwnBuilding(InputAction action, PointInfo.Type type, int level)
    {
        var battle = Load(20);
        Assert.True(Mine(battle).UpgradeBuildings([Point(battle, 0), Point(battle, 1)], action));
        Assert.False(Mine(battle).UpgradeBuildings([Point(battle, 0)], action));
        battle.Run(40);
        Assert.Equal((type, level), (Point(battle, 0).type, Point(battle, 0).level));
        Assert.Equal((PointInfo.Type.House, 1), (Point(battle, 1).type, Point(battle, 1).level));
    }

    [Theory]
    [InlineData(InputAction.ConvertToHouse)]
    [InlineData(InputAction.COOPGift)]
    [InlineData(InputAction.Defeat)]
    public void ImpossibleUpgradesAreRefused(InputAction action)
    {
        var battle = Load(20);
        Assert.False(Mine(battle).UpgradeBuildings([Point(battle, 0)], action));
        Receive(battle, "UpgradeBuildings_RPC", new List<int> { 0, 1, 99, -1 }, (byte)action);
        Assert.DoesNotContain(battle.gameplay.points, point => point.upgradeData.upgrading);
    }

    [Fact]
    public void AlliesGiveEachOtherBuildings()
    {
        var battle = new TestMatch { mode = Mode.COOP, playersCount = 4 }
            .Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Add(-500, 300, 3, 20).Add(500, 300, 4, 20).Load();
        Assert.True(Mine(battle).UpgradeBuildings([Point(battle, 0)], InputAction.COOPGift));
        battle.Run(40);
        Assert.Same(battle.players.players[2], Point(battle, 0).owner);
    }

    /// <summary>Loads a match in which I own the first building, an enemy the second, and I the strong third one.</summary>
    private static Battle Load(int units) => new TestMatch().Add(-500, 0, 1, units).Add(500, 0, 2, 20).Add(-500, 300, 1, 20).Load();

    private static Player Mine(Battle battle) => battle.players.players[0];

    private static PointInfo Point(Battle battle, int index) => battle.gameplay.GetPointInfo(index)!;

    /// <summary>Executes my next command without checking its sender.</summary>
    private static void Receive(Battle battle, string name, params object[] arguments)
    {
        battle.network.AddNetworkPackage(new(new(battle.tick, 0, 0), NetworkGroup.Players, 1, name, arguments), isLocal: true);
        battle.AdvanceTick();
    }

    private static List<int> Sent(Battle battle)
    {
        List<int> counts = [];
        foreach (var group in battle.units.groups) counts.Add(group.values.needCount);
        return counts;
    }
}
