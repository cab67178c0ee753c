/*
 * Checks what can be seen in the dark. Two tests use a VisibilityGrid alone, which Look lights up
 * around one place. The others play a match on a map with fog and compare what the battle knows
 * with what perception, the buildings and the flying pictures show to the local player.
 */
using KX;
using Stage.Scene;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.FogOfWar;

namespace Gameplay.Tests.Modules;

public class FogOfWarTests
{
    /// <summary>The area in sight is half as high as it is wide.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(300, 0, true)]
    [InlineData(-300, 0, true)]
    [InlineData(0, 150, true)]
    [InlineData(0, 300, false)]
    [InlineData(500, 0, false)]
    public void TheVisibleAreaIsAnEllipse(float x, float y, bool isSeen)
    {
        var sight = new VisibilityGrid(new(-500, -500, 1500, 1000), fadeTime: 3);
        Look(sight);
        // The offsets count from the middle of the revealed area. With a radius of 400 across and
        // 200 in height, 150 upwards is still seen but 300 is not.
        Assert.Equal(isSeen, sight.IsVisible(new Vector2(100, 50) + new Vector2(x, y)));
    }

    [Fact]
    public void AreaOutOfSightFadesToDark()
    {
        var sight = new VisibilityGrid(new(-500, -500, 1500, 1000), fadeTime: 3);
        Look(sight);
        // Look has already let 1 pass. Counted from the reveal, the place is visible at 2 and dark
        // at 3.5, past the fade time of 3.
        sight.Advance(1);
        Assert.True(sight.IsVisible(new(100, 50)));
        sight.Advance(1.5f);
        Assert.False(sight.IsVisible(new(100, 50)));
    }

    /// <summary>The player owns one building at the edge of a forest at night.</summary>
    [Fact]
    public void BuildingInFogShowsLastSeenOwner()
    {
        var match = new PlayedMatch("battle/fog");
        var enemy = match.battle.players.players[1];
        var far = match.gameplay.points.First(point => point.info.owner == enemy);
        // The owner changes out of sight, so the building must go on showing the enemy.
        far.info.SetOwner(match.battle.players.neutral);
        match.driver.Run(1);
        Assert.Same(enemy, far.visual.currentVisualOwner);
        // A building of the player's own lights up its surroundings, so the true owner appears.
        far.info.SetOwner(match.me);
        match.driver.Run(1);
        Assert.Same(match.me, far.visual.currentVisualOwner);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void BalloonRevealsMapOnlyToItsOwner(int caster, bool isSeen)
    {
        var match = new PlayedMatch("battle/fog");
        var players = match.battle.players.players;
        var place = match.points.Find(point => point.owner == players[1])!.position + new Vector2(0, 100);
        // The place has to be dark before the cast, or the balloon would prove nothing.
        Assert.False(match.gameplay.perception.IsVisible(place));
        match.Cast(players[caster], "balloon-gun", place);
        match.driver.Run(0.5f);
        Assert.Equal(isSeen, match.gameplay.perception.IsVisible(place));
    }

    /// <summary>Like everything that flies over the map, shots are invisible in the dark.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void FlyingObjectsAreInvisibleInTheFog(int side, bool isSeen)
    {
        var match = new PlayedMatch("battle/fog");
        var place = match.points.Find(point => point.owner == match.battle.players.players[side])!.position;
        match.battle.GetModule<VisualBulletsModule>()!.Add(place, place + new Vector2(60, 0));
        // Short enough that the shot is still in the air. Its whole way is 60 long, so it stays
        // within the 100 searched below.
        match.driver.Run(0.03f);
        var flying = match.gameplay.layers.above.FindAllInChildren<SpriteBatch>().SelectMany(spriteBatch => spriteBatch.Quads.ToArray());
        Assert.Equal(isSeen, flying.Any(quad => Vector2.Distance(quad.position, place) < 100));
    }

    private static void Look(VisibilityGrid sight)
    {
        // Time has to advance after the reveal before the tests ask what is visible.
        sight.Reveal(new(100, 50), 400);
        sight.Advance(1);
    }
}
