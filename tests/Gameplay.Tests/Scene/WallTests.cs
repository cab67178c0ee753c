/*
 * Checks what a player sees at a closed wall: stones where a bullet hits it, and texts that
 * explain how to open it. The tests load maps through PlayedMatch and hand over buildings with
 * SetOwner to create the situation they need. They then click, or let the match run until
 * something happens. FindNextHit reads the battle state to predict where the next bullet will
 * land.
 */
using KX;
using Stage.Particles;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests.Scene;

public class WallTests
{
    /// <summary>The player sees where the bullet hits the wall, and expects the stones there.</summary>
    [Fact]
    public void StonesFlyFromThePieceThatABulletHits()
    {
        var match = PlayedMatch.On("maps/whisper-valley");
        var wall = match.battle.walls.objects[0];
        var tower = match.points.MinBy(point => Vector2.Distance(point.position, wall.info.position))!;
        tower.SetOwner(match.me);
        tower.baseModule.SetBuildingInfo(match.me.buildings.Find(PointInfo.Type.Tower, 4));
        var stones = match.gameplay.layers.above.FindAllInChildren<Emitter>().First(emitter => emitter.spray.picture == "effect/stone");
        for (var hits = 0; hits < 5; hits++)
        {
            stones.Clear();
            var place = Vector2.zero;
            // The prediction is renewed before each step, so when stones appear, place holds the
            // hit expected just before them. Without a bullet in flight the last prediction is
            // kept.
            for (var waited = 0; stones.Count == 0; waited++)
            {
                // Ends the test with a clear message instead of looping forever if no stones ever
                // fly.
                Assert.True(waited < 3000, "Nobody shoots at the wall");
                place = FindNextHit(match.battle.currentState) ?? place;
                match.driver.Run();
            }
            Assert.InRange(Vector2.Distance(stones.Particles[0].position, place), 0, 30);
        }
    }

    [Theory]
    [InlineData("maps/valley/toll-gate", "Order|WallInReach")]
    [InlineData("maps/valley/toll-gate", "Order|WallWithKeys", 4)]
    [InlineData("maps/third-bell", "Order|WallOpensLater")]
    public void OrderThroughClosedWallExplainsHowToOpenIt(string map, string text, int? key = null)
    {
        var match = PlayedMatch.On(map);
        match.driver.Run(12); // the goal has disappeared
        // The route must be locked and its goal unreachable by any other way, as otherwise the
        // order could go around the wall.
        var closed = match.battle.routes.routes.First(route => route.isLocked && !route.fromPoint.garrison.HasWayTo(route.toPoint));
        closed.fromPoint.SetOwner(match.me);
        if (key is { } first) match.points[first].SetOwner(match.me); // from this building a route leads to the building with the other key
        match.Select(closed.fromPoint.index);
        match.Click(closed.toPoint.index, button: 1);
        Assert.True(match.Shows(text));
    }

    /// <summary>Many players click on the gate itself, which isn't a building.</summary>
    [Fact]
    public void APressOnAWallExplainsHowToOpenIt()
    {
        var match = PlayedMatch.On("maps/valley/toll-gate");
        match.driver.Run(12); // the goal has disappeared
        var wall = match.battle.walls.objects[0];
        var tower = match.points.Where(point => point.type == PointInfo.Type.Tower)
            .MinBy(point => Vector2.Distance(point.position, wall.info.position))!;
        match.Select(0);
        match.driver.ClickAt(match.At(wall.info.position));
        Assert.True(match.Shows("Order|WallInReach"));
        tower.SetOwner(match.me);
        // The same press now gives another text, because the tower nearest to the wall has become
        // the player's.
        match.driver.ClickAt(match.At(wall.info.position));
        Assert.True(match.Shows("Order|WallBreaks"));
    }

    /// <summary>
    /// Compares the time each bullet has left: one with 0.5 of flight and 0.3 elapsed has 0.2 left
    /// and comes before one with 0.4 left. Returns null if no bullet is flying.
    /// </summary>
    private static Vector2? FindNextHit(BattleState state)
    {
        var (soonest, place) = (float.PositiveInfinity, (Vector2?)null);
        foreach (var slot in state.bullets.In(state.lists.value.bullets))
            if (state.bullets[slot] is var bullet && bullet.flyTime - bullet.elapsedTime < soonest)
                (soonest, place) = (bullet.flyTime - bullet.elapsedTime, bullet.willAtPosition);
        return place;
    }
}
