using Stage.Sounds;

namespace Gameplay.Tests.Scene;

public class BattleMoodTests
{
    [Fact]
    public void TheMusicIsTenseWhileManyMarchAgainstAnotherPlayer()
    {
        var match = new PlayedMatch();
        foreach (var point in match.points[..3]) point.garrison.value = 40;
        match.me.MoveUnits(match.points[..3], match.points[4], 0.5f); // which belongs to nobody
        match.driver.Run(3);
        Assert.False(Sound.isTense);
        foreach (var point in match.points[..3]) point.garrison.value = 40;
        match.me.MoveUnits(match.points[..3], match.points[6], 1);
        match.driver.Run(3);
        Assert.True(Sound.isTense);
        match.driver.Run(30);
        Assert.False(Sound.isTense);
    }
}
