using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.DestructibleObjects;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles;

public class WallTests
{
    private const int TicksOfASecond = TestBattle.TicksOfASecond;

    /// <summary>A match with a wall between the first two buildings, and a tower beside it. The third building is separate.</summary>
    private static TestMatch Wall(int towerOwner, int hp = 3) => new TestMatch().Add(-700, 0, 1, 50).Add(700, 0, 2, 50).Add(-700, 600, 1, 10)
        .Add(0, 200, towerOwner, 10, PointInfo.Type.Tower).AddWall(0, 0, hp);

    private static DestructibleObjectInfo WallOf(Battle battle) => battle.walls.objects[0];

    private static bool IsClosed(Battle battle, int from = 0, int to = 1)
    {
        var points = battle.gameplay.points;
        Assert.Equal(points[from].garrison.HasWayTo(points[to]), points[from].garrison.Go(points[to], 1) != null);
        return !points[from].garrison.HasWayTo(points[to]);
    }

    [Fact]
    public void NobodyGoesWhereAWallStands()
    {
        var battle = Wall(towerOwner: 0).Load();
        Assert.Equal((true, true, false), (IsClosed(battle), IsClosed(battle, 1, 0), IsClosed(battle, 0, 2)));
        Assert.Equal(-1, Distances.GetDistanceBetweenPoints(battle.gameplay.points[0], battle.gameplay.points[1]));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    public void TowersOfPlayersShootAWallDownStoneByStone(int towerOwner, int left)
    {
        var match = Wall(towerOwner);
        match.ChangeBuildings(building => building.fireRange *= 2);
        var battle = match.Load();
        battle.Run(5 * TicksOfASecond);
        Assert.Equal(left, WallOf(battle).values.hp);
        Assert.Equal(left > 0, IsClosed(battle));
    }

    [Fact]
    public void DestroyedWallBlocksRouteForOneSecond()
    {
        var battle = Wall(towerOwner: 0, hp: 1).Load();
        WallOf(battle).values.hp = 0;
        battle.Run(TicksOfASecond - 2);
        Assert.True(IsClosed(battle));
        battle.Run(4);
        Assert.False(IsClosed(battle));
    }

    [Fact]
    public void AScriptOpensTheWallsThatItNames()
    {
        var match = Wall(towerOwner: 0, hp: 100).AddWall(-700, 300, hp: 100);
        ActionOpenWalls open = new() { walls = [0] };
        match.map.bot.triggerInfo = new() { groups = [new() { elements = [new() { conditions = [new ConditionInstant()], actions = [open] }] }] };
        var battle = match.Load();
        battle.Run(TicksOfASecond + 2);
        Assert.Equal((false, true), (IsClosed(battle), IsClosed(battle, 0, 2)));
    }

    [Fact]
    public void ATowerShootsAtEnemiesBeforeItShootsAtWalls()
    {
        var match = Wall(towerOwner: 2, hp: 100).Add(300, 600, 1, 500).Add(-300, 500, 1, 10);
        match.ChangeBuildings(building => building.fireRange *= 3);
        var battle = match.Load();
        var points = battle.gameplay.points;
        points[4].garrison.Go(points[5], 500);
        battle.Run(TicksOfASecond);
        var before = WallOf(battle).values.hp;
        battle.Run(5 * TicksOfASecond);
        Assert.Equal(before, WallOf(battle).values.hp);
        Assert.InRange(points[3].towerModule.values.killCount, 3, 10);
    }

    [Theory]
    [InlineData(new[] { 0, 2 }, 1, true)]
    [InlineData(new[] { 1, 2 }, 1, false)]
    [InlineData(new[] { 1, 2 }, 2, true)]
    [InlineData(new[] { 0, 3 }, 1, false)]
    public void WallFallsWhenOneSideOwnsItsWholeBuildingGroup(int[] group, int taker, bool falls)
    {
        var battle = new TestMatch().Add(-700, 0, 1, 50).Add(700, 0, 2, 50).Add(-700, 600, 0, 10).Add(700, 600, 0, 10)
            .AddWall(0, 0, 3, [new() { indices = group }]).Load();
        Assert.True(WallOf(battle).isStanding);
        battle.Take(2, taker - 1);
        Assert.Equal(!falls, WallOf(battle).isStanding);
    }
}
