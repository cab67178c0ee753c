namespace Simulation.Tests.Battles;

public class BattleRoutesTests
{
    [Fact]
    public void SameRouteServesBothDirections()
    {
        var battle = new TestMatch().Add(0, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 400, 0, 10).Load();
        var points = battle.gameplay.points;
        var route = battle.routes.Find(points[0], points[2], out var direction)!;
        Assert.True(direction);
        Assert.Same(route, battle.routes.FindUnlocked(points[2], points[0], out direction));
        Assert.False(direction);
        Assert.Same(points[0], route.GetTo(direction));
        Assert.Same(route, battle.routes.GetByIndex(route.index));
        Assert.Null(battle.routes.GetByIndex(-1));
    }

    [Fact]
    public void BuildingsOnDifferentScreensHaveNoWay()
    {
        var match = new TestMatch().Add(0, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 400, 0, 10);
        (match.map.points.list[0].screenGroups, match.map.points.list[1].screenGroups, match.map.points.list[2].screenGroups) = ([1], [2], [1, 2]);
        var battle = match.Load();
        var points = battle.gameplay.points;
        Assert.Null(battle.routes.Find(points[0], points[1], out _));
        Assert.NotNull(battle.routes.Find(points[0], points[2], out _));
        Assert.NotNull(battle.routes.Find(points[1], points[2], out _));
    }

    [Fact]
    public void FlyingRouteIsSameFromBothEndsAndByIndex()
    {
        var match = new TestMatch().Add(0, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 400, 0, 10);
        var (one, other) = (match.Load(), match.Load());
        var points = one.gameplay.points;
        var there = one.routes.FindFlyingRoute(points[1], points[2], out var direction)!;
        Assert.Same(points[2], there.GetTo(direction));
        var back = one.routes.FindFlyingRoute(points[2], points[1], out direction)!;
        Assert.Same(there, back);
        Assert.Same(points[1], back.GetTo(direction));

        // another match knows only the route's index, as after a rollback
        var found = other.routes.GetByIndex(there.index)!;
        Assert.True(found.isFlying);
        Assert.Equal((1, 2), (found.fromPoint.index, found.toPoint.index));
        Assert.Equal(there.spline.subSplines[3].nodes, found.spline.subSplines[3].nodes);
        Assert.NotEqual(there.index, one.routes.Find(points[1], points[2], out _)!.index);
        Assert.Null(one.routes.FindFlyingRoute(points[1], points[1], out _));
    }
}
