/*
 * Checks how marching units are drawn by reading the quads of the standing layer in a played
 * match. Each test gives a move order or creates a group, and many then overwrite unit values
 * directly. The driver must run after such a change before the quads are read, because they show
 * the state of the last run. FindSeen tells the armies apart by the unit colour of their owner.
 * xUnit creates a new instance for each test case, so no match is shared.
 */
using KX;
using Stage.Drawing;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;
using VL2.Views;

namespace Gameplay.Tests.Scene;

public class UnitsViewTests
{
    private readonly PlayedMatch match = new();

    /// <summary>
    /// Searches the layer again on each access, so the result can differ before and after a run.
    /// </summary>
    private Quad[] seen => FindSeen(match.me);

    [Theory]
    [InlineData(0, 1, "back", false)]
    [InlineData(1, 0, "front", true)]
    [InlineData(2, 0, "back", true)]
    [InlineData(0, 6, "side", false)]
    public void UnitsLookWhereTheyGo(int from, int to, string view, bool isMirrored)
    {
        match.me.MoveUnits([match.points[from]], match.points[to], 1);
        match.driver.Run(2);
        // A negative horizontal scale means a mirrored picture. Units are grouped by picture name
        // and mirroring together, and the largest group decides.
        var most = seen.GroupBy(unit => (unit.picture.id.name, unit.scale.x < 0)).MaxBy(units => units.Count())!; // most units, as some routes wind
        Assert.Equal(($"unit/valefolk/{view}", isMirrored), most.Key);
    }

    [Fact]
    public void UnitsComeOutOfTheirBuildingAndFadeIn()
    {
        var start = match.points[0];
        match.me.MoveUnits([start], match.points[1], 0.1f);
        var steps = new List<(float alpha, float distance)>();
        for (var i = 0; i < 40; i++)
        {
            match.driver.Run();
            // Frames without a drawn unit add nothing, so steps[0] is the first frame in which a
            // unit could be seen, not the first frame after the order.
            if (seen is [var unit, ..]) steps.Add((unit.color.a, Vector2.Distance(unit.position, start.position)));
        }
        Assert.InRange(steps[0].alpha, 0, 0.5f);
        Assert.InRange(steps[0].distance, 0, 50);
        Assert.Equal(1, steps[^1].alpha);
        // Pairs each step with its successor. The distance may grow by at most 12 and shrink by at
        // most 1 between them, so a unit that jumps along its way fails the test.
        Assert.All(steps.Zip(steps.Skip(1)), step => Assert.InRange(step.Second.distance - step.First.distance, -1, 12));
    }

    /// <summary>The army of a worm comes out of the ground in the middle of a route.</summary>
    [Fact]
    public void UnitsThatAppearOnARouteFadeIn()
    {
        var route = match.battle.routes.FindUnlocked(match.points[0], match.points[1], out var direction)!;
        var group = match.battle.units.CreateGroup(route, direction, 8, match.me);
        group.SetFlag(UnitGroup.GroupFlags.IsMinion, true);
        group.values.initPosition = route.spline.length / 2;
        var hole = route.spline.GetPosition(0, group.values.initPosition, direction);
        var alphas = new List<float>();
        for (var i = 0; i < 40; i++)
        {
            match.driver.Run();
            // This also passes while nothing is drawn yet. If no unit ever appeared, alphas would
            // stay empty and reading its first entry below would fail.
            Assert.All(seen, unit => Assert.InRange(Vector2.Distance(unit.position, hole), 0, 300));
            if (seen is [var first, ..]) alphas.Add(first.color.a);
        }
        Assert.InRange(alphas[0], 0, 0.5f);
        Assert.Equal(1, alphas[^1]);
    }

    [Fact]
    public void FreezingUnitsAreCoveredByIceInBlizzard()
    {
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(2);
        Assert.Empty(FindIce());
        // The ice grows as this value falls: at 0.4 its expected scale is 1 - 0.4 = 0.6.
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) unit.values.blizzardHealth = 0.4f;
        match.driver.Run();
        // The number of drawn units is the lower limit, so no unit may lack its ice.
        Assert.InRange(FindIce().Length, seen.Length, 100);
        Assert.All(FindIce(), ice => Assert.Equal(0.6f, ice.scale.x, 0.01f));

        Quad[] FindIce() => [.. match.gameplay.layers.standing.Quads.ToArray().Where(quad => quad.picture.id.name == "effect/halo/freeze")];
    }

    [Fact]
    public void KilledUnitsAreNoLongerDrawn()
    {
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(2);
        Assert.NotEmpty(seen);
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) unit.Kill(PlayerStatistic.Key.UnitsDeadByTower, Vector2.zero);
        // Kill changes the battle only. The layer needs another run before the dead units can be
        // gone from it.
        match.driver.Run();
        Assert.Empty(seen);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 100)]
    public void TallGrassAndSkillsHideUnitsFromTheirEnemiesOnly(float grassAlpha, float invisibleTimer)
    {
        // Neutral points also have an owner other than the player, so they are ruled out
        // explicitly.
        var enemy = match.points.Find(point => point.owner != match.me && !point.owner.info.isNeutral)!;
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        enemy.owner.MoveUnits([enemy], match.points[0], 1);
        match.driver.Run(2);
        Assert.NotEmpty(FindSeen(enemy.owner));
        Hide(grassAlpha, invisibleTimer);
        // While the battle is paused, the display still gets 0.6 seconds to finish fading, and no
        // new units march out that Hide hasn't touched.
        match.battle.Pause();
        match.driver.Run(0.6f);
        Assert.Empty(FindSeen(enemy.owner));
        // The player's own units must stay visible but translucent. The check for an empty list
        // below is needed as well, because Assert.All accepts one.
        Assert.All(seen, unit => Assert.InRange(unit.color.a, 0.01f, 0.9f));
        Assert.NotEmpty(seen);
    }

    /// <summary>Fading out would reveal units that the player hadn't seen before.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyUnitsThatWereSeenFadeWhenASkillHidesThem(bool wereSeen)
    {
        var enemy = match.points.Find(point => point.owner != match.me && !point.owner.info.isNeutral)!;
        enemy.owner.MoveUnits([enemy], match.points[0], 1);
        match.driver.Run(2);
        match.battle.Pause();
        // Grass at 1 hides the units before the skill does, and grass at 0 leaves them visible.
        // The run that follows lets the view take note of this before the skill takes over.
        Hide(byGrass: wereSeen ? 0 : 1, bySkill: 0);
        match.driver.Run();
        Hide(byGrass: 0, bySkill: 100);
        // A quarter of a second ends in the middle of the fade, so units that were seen should
        // have an alpha between 0.3 and 0.7 by now.
        match.driver.Run(0.25f);
        if (wereSeen) Assert.All(FindSeen(enemy.owner), unit => Assert.InRange(unit.color.a, 0.3f, 0.7f));
        Assert.Equal(wereSeen, FindSeen(enemy.owner).Length > 0);
    }

    [Theory]
    [InlineData(2.5f, false)]
    [InlineData(0.8f, true)]
    public void FrozenUnitsShakeThemselvesFreeAtTheEnd(float frozenFor, bool isShaking)
    {
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(2);
        // The two cases lie on either side of the moment when shaking begins: with 2.5 left a unit
        // stands still, with 0.8 it already shakes, which shows as an angle other than zero.
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) unit.values.freezeTimer = frozenFor;
        match.driver.Run(0.1f);
        Assert.Equal(isShaking, seen[0].angle != 0);
    }

    [Theory]
    [InlineData(true, "attack")]
    [InlineData(false, "move")]
    public void UnitsPlayAttackMovementBeforeForeignBuildings(bool isForeign, string movement)
    {
        var goal = isForeign ? match.points.Find(point => point.owner != match.me)! : match.points[1];
        match.me.MoveUnits([match.points[0]], goal, 0.1f);
        match.driver.Run(1);
        // Puts the units 80 before the end of their route, so the test needn't wait for the whole
        // march.
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) unit.values.currentDistance = group.route.spline.length - 80;
        match.driver.Run(0.2f);
        // Collects each picture the movement could show: 12 moments, 3 views and 2 lengths give 72
        // lookups. With length 8 the moments run from 0 to 1.375, with length 12 to about 0.92.
        // The test therefore needs to know neither the direction of the route nor the exact frame.
        var pictures = from moment in Enumerable.Range(0, 12)
                       from view in new[] { "back", "side", "front" }
                       from length in new[] { 8f, 12f }
                       select match.gameplay.pictures.Get($"unit/valefolk/{view}", new(moment: moment / length, movement: movement));
        Assert.Contains(seen, unit => pictures.Contains(unit.picture));
    }

    [Fact]
    public void DrawnUnitSizeIsLimited()
    {
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(2);
        var usual = seen[0].scale.y;
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) unit.values.scaleFactor = 1000;
        match.driver.Run();
        // A factor of 1000 must still enlarge the picture, but only to between 2 and 5 times its
        // usual height.
        Assert.InRange(seen[0].scale.y, 2 * usual, 5 * usual);
    }

    /// <summary>
    /// Changes the units of both armies, but only those already on their way. Call it after the
    /// driver has run long enough for them to leave their buildings.
    /// </summary>
    private void Hide(float byGrass, float bySkill)
    {
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units) (unit.values.grassAlpha, unit.values.invisibleTimer) = (byGrass, bySkill);
    }

    /// <summary>
    /// Matches quads by colour and not by player, so it relies on the armies having different unit
    /// colours.
    /// </summary>
    private Quad[] FindSeen(Player owner)
    {
        var color = owner.race.GetColors(owner.info).unitColor;
        return [.. match.gameplay.layers.standing.Quads.ToArray().Where(quad => quad.owner == color)];
    }
}
