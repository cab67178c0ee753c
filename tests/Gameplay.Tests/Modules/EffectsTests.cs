/*
 * Checks what the modules of a match show: ghosts, shots, smoke, the range of towers, blood and
 * the shaking view. Each test has its own PlayedMatch and changes the battle directly. It then
 * either updates a single module or runs the whole match with the driver, and counts what lies in
 * the layers by the name of the picture.
 */
using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests.Modules;

public class EffectsTests
{
    private static readonly Vector2 here = new(-600, 60), there = new(-300, 60);

    private readonly PlayedMatch match = new();

    /// <summary>A frame can contain many ticks. After a rollback, it can also be before the death.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(40, 1)]
    [InlineData(50, 0)]
    [InlineData(-3, 0)]
    public void GhostAppearsOnlyShortlyAfterDeath(int ticksToFrame, int ghosts)
    {
        var deaths = match.battle.GetModule<DeathsModule>()!;
        // The death is registered at tick 100. With -3, the frame is at tick 97, before the death,
        // and 50 ticks later it is too late for a ghost.
        match.battle.values.tick = 100;
        deaths.RegisterSpaceAreaSoul(here, match.me, Vector2.zero);
        match.battle.values.tick += ticksToFrame;
        // No time passes in this update, so only the distance in ticks decides.
        deaths.Update(0);
        Assert.Equal(ghosts, Count("effect/ghost"));
    }

    [Fact]
    public void AShotFliesToItsTargetAndEndsInACloud()
    {
        var shots = match.battle.GetModule<VisualBulletsModule>()!;
        // A shot without any way to fly must not show an arrow.
        shots.Add(here, here);
        shots.Update(0.01f);
        Assert.Equal(0, Count("effect/arrow"));

        shots.Add(here, there);
        shots.Update(0.01f);
        Assert.Equal((1, 0), (Count("effect/arrow"), CountCloudsThere()));
        // Far longer than the flight. The arrow is gone, and its five clouds stay, since only this
        // module is updated and the smoke doesn't age.
        shots.Update(10);
        Assert.Equal((0, 5), (Count("effect/arrow"), CountCloudsThere()));
    }

    [Fact]
    public void SmokeIsFrozenWhileMatchIsPaused()
    {
        var shots = match.battle.GetModule<VisualBulletsModule>()!;
        shots.Add(here, there);
        shots.Update(10);
        match.battle.Pause();
        // As long as the run after Resume, in which all five clouds vanish. So it is the pause
        // that keeps them here.
        match.driver.Run(2);
        Assert.Equal(5, CountCloudsThere());
        match.battle.Resume();
        match.driver.Run(2);
        Assert.Equal(0, CountCloudsThere());
    }

    [Fact]
    public void TheBulletOfATowerIsSeenAsLongAsItFlies()
    {
        var state = match.battle.currentState;
        match.battle.AdvanceTick();
        // Add returns the index of the new bullet in the state, and the bullet is then written to
        // that place.
        state.bullets[state.bullets.Add(ref state.lists.value.bullets)]
            = new() { point = 4, unitId = new(7, 7), firePoint = here, willAtPosition = there, flyTime = 0.2f };
        match.driver.Run();
        Assert.Equal((1, 1, 0), (Count("effect/spark"), Count("effect/arrow"), CountCloudsThere()));
        // Longer than the flight time of 0.2, so the spark and the arrow have given way to the
        // clouds.
        match.driver.Run(0.25f);
        Assert.Equal((0, 0, 5), (Count("effect/spark"), Count("effect/arrow"), CountCloudsThere()));
    }

    [Fact]
    public void TowerGarrisonShootsExtraArrowsWhileBulletFlies()
    {
        var state = match.battle.currentState;
        match.battle.AdvanceTick();
        state.bullets[state.bullets.Add(ref state.lists.value.bullets)]
            = new() { point = 4, unitId = new(7, 7), firePoint = here, willAtPosition = there, flyTime = 0.5f };
        // The bullet flies for 0.5 and is still on its way at 0.3. One arrow is its own, the
        // second an extra one.
        match.driver.Run(0.3f);
        Assert.Equal(2, Count("effect/arrow"));
        match.driver.Run(2);
        Assert.Equal(0, Count("effect/arrow"));
    }

    [Fact]
    public void TowersShowHowFarTheyShoot()
    {
        var tower = match.points.Find(point => point.type == PointInfo.Type.Tower)!;
        tower.SetOwner(match.me);
        match.driver.Run(2);
        var range = tower.towerModule.range;
        // The layer can hold the lights of other towers too, so only those within reach of this
        // one are taken.
        var lights = match.gameplay.layers.flat.FindAllInChildren<SpriteBatch>().SelectMany(spriteBatch => spriteBatch.Quads.ToArray())
            .Where(quad => quad.picture.id == "effect/range" && Vector2.Distance(quad.position, range.origin) <= range.radius.x + 1);
        Assert.NotEmpty(lights);
        // No light may lie inside the ellipse shrunk to 98 percent, so they all have to be at its
        // edge.
        Assert.DoesNotContain(lights, light => new VL2.Ellipse(range.origin, range.radius * 0.98f).Contains(light.position));
    }

    [Fact]
    public void OnlyTheWoundedLeaveATrailOfBloodAlongTheirWay()
    {
        var trail = match.gameplay.layers.flat.FindAllInChildren<Emitter>().Single(emitter => emitter.spray.picture == "effect/blood");
        match.me.MoveUnits([match.points[0]], match.points[1], 1);
        match.driver.Run(1);
        // The units are walking but unhurt, so the movement alone must not leave blood.
        Assert.Equal(0, trail.Count);

        var way = Vector2.zero;
        // Wounds each unit of the player and keeps its last step as the direction of the way.
        foreach (var group in match.battle.units.groups)
            foreach (var unit in group.units)
                if (unit.owner == match.me) (unit.values.health, way) = (0.4f, unit.values.position - unit.values.prevPosition);
        match.driver.Run(0.6f);
        Assert.NotEqual(0, trail.Count);
        var heading = MathF.Atan2(way.y, way.x) * (180 / MathF.PI);
        // The remainder folds the difference into -180 to 180. An angle of 350 and a heading of 10
        // differ by 340, which becomes -20 and is within the limits.
        Assert.InRange(MathF.IEEERemainder(trail.Particles[^1].angle - heading, 360), -60, 60);
    }

    [Fact]
    public void TheViewShakesWhenThePlayerLosesABuildingAndComesToRest()
    {
        Catch();
        match.driver.Run(0.1f);
        Assert.NotEqual(Vector2.zero, match.gameplay.camera.shake);
        match.driver.Run(1);
        Assert.Equal(Vector2.zero, match.gameplay.camera.shake);

        match.battle.values.tick -= 5; // what is simulated again doesn't shake the camera again
        Catch();
        match.driver.Run(0.1f);
        Assert.Equal(Vector2.zero, match.gameplay.camera.shake);

        void Catch() => match.points[0].capture.Catch(match.battle.players.players[1]);
    }

    private int Count(string picture) => match.gameplay.layers.above.FindAllInChildren<SpriteBatch>()
        .Sum(spriteBatch => spriteBatch.Quads.ToArray().Count(quad => quad.picture.id == picture));

    /// <summary>
    /// Counts only the smoke around the target. The start of the shot is 300 away and so stays
    /// outside the 50.
    /// </summary>
    private int CountCloudsThere() => match.gameplay.layers.above.FindAllInChildren<Emitter>()
        .Where(emitter => emitter.spray.picture == "effect/smoke")
        .Sum(emitter => emitter.Particles.ToArray().Count(cloud => Vector2.Distance(cloud.position, there) < 50));
}
