/*
 * Checks that indexes held elsewhere in a map still mean the same thing after a list changes.
 * References to the removed entry disappear, and higher ones move down by one. The tests cover
 * buildings, walls and skill paths, each with references before, at and after the removed place or
 * in mixed order.
 */
using VL2.Database;
using VL2.Database.AI.Actions;

namespace Simulation.Tests.Routes;

/// <summary>Buildings are referred to by their index in a list, which changes when a building is added or removed.</summary>
public class PointIndexesTests
{
    [Fact]
    public void BuildingIndexesFollowAddedAndRemovedBuildings()
    {
        var map = new MapData();
        for (var i = 0; i < 5; i++) map.points.list.Add(new() { position = new(i * 400, 0) });
        map.routes.Setup(map.points.list);
        map.environment.outmapUnits.defaultItem = new() { sourcePointsIndexFrom = 4, moveActions = [new() { from = 4, to = 3 }] };
        map.destructibleObjects.list.Add(new() { destructIfCatched = [new() { indices = [1, 3] }], closedRoutes = [new() { fromId = 2, toId = 3 }] });
        var named = map.points.list[3];

        // Building 1 goes, so 4 becomes 3 and 3 becomes 2. The list [1, 3] loses its 1 and keeps
        // [2].
        map.RemovePointAt(1);
        Check(third: 2, outside: 3);
        Assert.Equal([2], map.destructibleObjects.list[0].destructIfCatched![0].indices!);
        // Four buildings are left, yet the new one gets index 3: it is put before the last, which
        // moves to 4, while index 2 stays.
        Assert.Equal(3, map.AddPoint(new()));
        Check(third: 2, outside: 4);

        void Check(int third, int outside)
        {
            // Compares the object itself, so the expected index is tied to the same building and
            // not just to a number.
            Assert.Same(named, map.points.list[third]);
            var armies = map.environment.outmapUnits.defaultItem!;
            Assert.Equal((outside, outside, third), (armies.sourcePointsIndexFrom, armies.moveActions![0].from, armies.moveActions[0].to));
            var closed = map.destructibleObjects.list[0].closedRoutes![0];
            Assert.Equal((third - 1, third), (closed.fromId, closed.toId));
            Assert.All(map.routes.list, route => Assert.Equal(map.points.list[route.pointToId].position, route.points[^1].position));
        }
    }

    [Fact]
    public void WallAndSkillPathIndexesFollowRemovals()
    {
        var (map, opening) = (new MapData(), new ActionOpenWalls { walls = [0, 1, 2] });
        map.destructibleObjects.list.AddRange([new(), new(), new()]);
        map.bot.triggerInfo = new() { groups = [new() { elements = [new() { actions = [opening] }] }] };
        map.RemoveWallAt(1);
        // Wall 1 is dropped and 2 becomes 1; the action in the bot's trigger is the same object as
        // opening, so the change shows here.
        Assert.Equal([0, 1], opening.walls);
        Assert.Equal(2, map.destructibleObjects.list.Count);

        var skills = map.environment.autoSkills;
        skills.skillSplines.AddRange([new(), new(), new()]);
        skills.multiSplineSkills.Add(new() { order = [new() { splineIndex = 2 }, new() { splineIndex = 0 }, new() { splineIndex = 1 }] });
        map.RemoveSkillWayAt(0);
        // From 2, 0, 1 the 0 is dropped, 2 becomes 1 and 1 becomes 0; the order of the legs is
        // kept.
        Assert.Equal([1, 0], skills.multiSplineSkills[0].order.Select(leg => leg.splineIndex));
    }
}
