/*
 * Checks that Sound.tension follows the played match: March sends units from the first three
 * points, and the tests read the value once the driver has run.
 */
using Stage.Sounds;

namespace Gameplay.Tests.Scene.Sounds;

public class BattleMoodTests
{
    private readonly PlayedMatch match = new();

    [Fact]
    public void TheMusicIsTenseWhileManyMarchAgainstAnotherPlayer()
    {
        March(to: 4, 0.5f); // which belongs to nobody
        Assert.Equal(0, Sound.tension);
        March(to: 6, 1);
        Assert.Equal(1, Sound.tension);
        match.driver.Run(30);
        Assert.Equal(0, Sound.tension);
    }

    [Fact]
    public void ItGrowsSeriousForWhoeverHasFewLeft()
    {
        match.points[6].SetOwner(match.battle.players.players[1]);
        match.points[6].garrison.value = 500;
        match.driver.Run(1);
        Assert.Equal(2, Sound.tension);
    }

    private void March(int to, float share)
    {
        // Each garrison is set back to 40, so a second march doesn't depend on what the first one
        // left.
        foreach (var point in match.points[..3]) point.garrison.value = 40;
        match.me.MoveUnits(match.points[..3], match.points[to], share);
        match.driver.Run(3);
    }
}
