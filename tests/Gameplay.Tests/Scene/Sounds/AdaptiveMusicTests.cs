using Stage.Sounds;

namespace Gameplay.Tests.Scene.Sounds;

public class AdaptiveMusicTests
{
    private readonly PlayedMatch match = new();

    [Fact]
    public void TheMusicIsTenseWhileManyMarchAgainstAnotherPlayer()
    {
        March(to: 4, 0.5f); // a neutral building
        Assert.Equal(0, Sound.tension);
        March(to: 6, 1);
        Assert.Equal(1, Sound.tension);
        match.driver.Run(50);
        Assert.Equal(0, Sound.tension);
    }

    [Fact]
    public void MusicIsMostTenseOnlyAfterLastingInferiority()
    {
        SetEnemies(500);
        match.driver.Run(3);
        SetEnemies(0);
        match.driver.Run(3);
        SetEnemies(500);
        match.driver.Run(3);
        Assert.NotEqual(2, Sound.tension);
        match.driver.Run(2);
        Assert.Equal(2, Sound.tension);
    }

    /// <summary>The building has no garrison, so it's captured at the first blow.</summary>
    [Fact]
    public void EvenShortLargeAttackMakesMusicMostTense()
    {
        SetEnemies(30);
        match.points[6].owner.MoveUnits([match.points[6]], match.points[0], 1);
        for (var i = 0; i < 400 && match.points[0].owner == match.me; i++)
        {
            match.points[0].garrison.value = 0;
            match.driver.Run(0.1f);
        }
        Assert.Equal(2, Sound.tension);
    }

    private void SetEnemies(int count)
    {
        match.points[6].SetOwner(match.battle.players.players[1]);
        match.points[6].garrison.value = count;
    }

    private void March(int to, float share)
    {
        foreach (var point in match.points[..3]) point.garrison.value = 40;
        match.me.MoveUnits(match.points[..3], match.points[to], share);
        match.driver.Run(3);
    }
}
