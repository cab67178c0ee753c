namespace Maps.Tests;

public class BlockingWallsTests
{
    /// <summary>If units can reach a building by way of a third one, they must also be able to go there directly.</summary>
    [Fact]
    public void EveryReachableBuildingCanBeReachedDirectly()
    {
        var battle = MapMatch.Create("maps/valley/toll-gate", new(), isMultiplayer: false);
        battle.Load();
        var (walls, points) = (battle.walls.objects, battle.gameplay.points);
        for (var open = 0; open < 1 << walls.Length; open++)
        {
            for (var i = 0; i < walls.Length; i++) walls[i].values = (open >> i & 1) == 0 ? new() { hp = 1 } : default;
            foreach (var from in points)
                foreach (var by in points)
                    foreach (var to in points)
                        if (from != to && from.garrison.HasWayTo(by) && by.garrison.HasWayTo(to))
                            Assert.True(from.garrison.HasWayTo(to), $"Gates {open:b4}: from {from.index} to {to.index} only by way of {by.index}");
        }
        Assert.All(points, from => Assert.All(points, to => Assert.True(from == to || from.garrison.HasWayTo(to)))); // now all gates are open
    }
}
