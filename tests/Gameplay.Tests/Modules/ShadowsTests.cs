using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Scene.Effects;

namespace Gameplay.Tests.Modules;

public class ShadowsTests
{
    /// <summary>On the map Market Cross, a day lasts four minutes.</summary>
    [Fact]
    public void ShadowsMoveWithTimeOfDayAndStopDuringPause()
    {
        var match = new PlayedMatch("battle/day");
        foreach (var player in match.battle.players.players) player.values.orders.isDisabled = true; // the match must last longer than the day
        var shadows = match.gameplay.FindAllInChildren<LongShadows>().Single();
        var (morning, longest) = (shadows.direction, shadows.length);
        match.driver.Run(60);
        Assert.InRange(shadows.direction, 60, morning - 20);
        Assert.True(shadows.length < longest);
        Assert.Equal(shadows.direction, FindShadowOfSoldier().angle, 45f); // the view is tilted, so the shadow looks flatter
        match.battle.Pause();
        var paused = shadows.direction;
        match.driver.Run(5);
        Assert.Equal(paused, shadows.direction);
        match.battle.Resume();
        match.driver.Run(180, frameTime: 0.1f);
        Assert.Equal(morning, shadows.direction, 5f);

        Quad FindShadowOfSoldier()
        {
            match.battle.units.Go(match.points[0], match.points[1], 5);
            match.driver.Run(1);
            return match.gameplay.layers.flat.FindAllInChildren<SpriteBatch>().SelectMany(spriteBatch => spriteBatch.Quads.ToArray())
                .First(quad => quad.picture.id.name == "effect/long-shadow");
        }
    }
}
