using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles;

public class WindTests
{
    /// <summary>The third gust blows to the right.</summary>
    [Theory]
    [InlineData(1, 0, 50)]
    [InlineData(-3, 0, -50)]
    [InlineData(0, 2, 0)]
    [InlineData(0, 0, 0)]
    public void WindHelpsThoseWhoGoWithIt(float x, float y, float expected)
    {
        var battle = CreateWindy();
        Assert.Equal(0, Wind.GetWindMultiplier(new(x, y), battle.environment.wind.GetForce(battle.players.players[0])));
        battle.RunUntil(() => battle.environment.wind.values.visualDirectionIndex == 2);
        Assert.Equal(expected, Wind.GetWindMultiplier(new(x, y), battle.environment.wind.GetForce(battle.players.players[0])), 0.001f);
    }

    [Theory]
    [InlineData(0, 1, 50, 140)]
    [InlineData(1, 0, 50, 40)]
    [InlineData(1, 0, 120, 0)]
    public void WindChangesUnitSpeedButNeverReversesIt(int from, int to, float force, float speed)
    {
        var battle = CreateWindy(force);
        battle.RunUntil(() => battle.environment.wind.values.activeDirectionIndex == 1 && !battle.environment.wind.isBlowing);
        var group = Send(battle, 1, from, to);
        battle.RunUntil(() => battle.environment.wind.isBlowing);
        var before = Units(group)[0].values.currentDistance;
        Advance(battle, 0.99f);
        Assert.Equal(speed, Units(group)[0].values.currentDistance - before, 3f);
    }

    [Fact]
    public void EachGustTurnsByOneStepAndACalmFollows()
    {
        var battle = CreateWindy();
        List<int> directions = [-1];
        for (var i = 0; i < 800; i++)
        {
            var direction = battle.environment.wind.values.visualDirectionIndex;
            if (direction != directions[^1]) directions.Add(direction);
            battle.AdvanceTick();
        }
        Assert.Equal([-1, 1, -1, 2, -1, 3, -1, 4, -1, 5, -1, 6, -1, 7, -1, 0, -1, 1], directions.Take(18));
    }

    [Fact]
    public void WithoutWindOnTheMapItNeverBlows()
    {
        var battle = Create();
        Advance(battle, 30);
        Assert.Equal((-1, false), (battle.environment.wind.values.visualDirectionIndex, battle.environment.wind.isBlowing));
    }

    /// <summary>Starts a match with one second without wind, then a gust of two seconds, and so on.</summary>
    private static Battle CreateWindy(float force = 50) => Create(setUp: match => match.map.environment.wind = new()
    {
        isEnabled = true,
        minIdleDuration = 1,
        maxIdleDuration = 1,
        minBlowDuration = 2,
        maxBlowDuration = 2,
        minWindForceCoeffecient = force,
        maxWindForceCoeffecient = force,
    });
}
