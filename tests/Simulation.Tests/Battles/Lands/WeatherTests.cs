using VL2.Database.Map;
using VL2.Gameplay;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace Simulation.Tests.Battles;

public class WeatherTests
{
    [Theory]
    [InlineData(1, PuddlesState.Filling, 0.5f)]
    [InlineData(3, PuddlesState.Wet, 1)]
    [InlineData(7, PuddlesState.Drying, 0.75f)]
    [InlineData(12, PuddlesState.Dry, 0)]
    [InlineData(17, PuddlesState.Filling, 0.5f)]
    public void PuddlesFillInTheRainAndDryAfterIt(float seconds, PuddlesState state, float value)
    {
        var battle = Create(MapWeather.Rain);
        Assert.Equal(0, battle.environment.weather.GetPuddlesSlowdownFactor());
        Advance(battle, seconds);
        Assert.Equal(state, battle.environment.weather.values.puddlesState);
        Assert.Equal(value, battle.environment.weather.GetPuddlesSlowdownFactor(), 0.1f);
    }

    [Theory]
    [InlineData(MapWeather.Clear, 0, 0)]
    [InlineData(MapWeather.Snow, 0, 0)]
    [InlineData(MapWeather.Blizzard, 2, 0)]
    [InlineData(MapWeather.Blizzard, 4, 1)]
    [InlineData(MapWeather.Blizzard, 6, 0)]
    public void BlizzardComesInIntervalsOnlyInBlizzardWeather(MapWeather weather, float seconds, float factor)
    {
        var battle = Create(weather);
        Advance(battle, seconds);
        Assert.Equal(factor, battle.environment.weather.GetBlizzardFactor());
        Assert.Equal(1, battle.environment.weather.GetPuddlesSlowdownFactor());
    }

    /// <summary>Every two seconds it may start snowing for one second: ten times in total, with as many ends.</summary>
    [Theory]
    [InlineData(MapSeason.Winter, 1, 20)]
    [InlineData(MapSeason.Winter, -1, 0)]
    [InlineData(MapSeason.Summer, 1, 0)]
    public void ItSnowsOnlyInWinterAndByChance(MapSeason season, float chance, int changes)
    {
        var battle = Create(MapWeather.Snow, season, match => match.parameters.weather.snowFillRandomFactor = chance);
        Assert.Equal(changes, CountChanges(battle, 30.5f, () => battle.environment.weather.values.snowState));
    }

    /// <summary>A storm of two seconds is followed by a pause of three. Lightning can strike every half second.</summary>
    [Theory]
    [InlineData(99, 1.9f, 3)]
    [InlineData(99, 4.9f, 3)]
    [InlineData(99, 6.9f, 7)]
    [InlineData(-1, 30, 0)]
    public void LightningStrikesInThunderstorms(int chance, float seconds, int strikes)
    {
        var battle = Create(MapWeather.Lightning, setUp: match => match.parameters.weather.lightningKillFactor = chance);
        Assert.Equal(strikes, CountChanges(battle, seconds, () => battle.environment.lightning.values.lightningTick));
    }

    /// <summary>There is only one building, so lightning can't strike anything else.</summary>
    [Theory]
    [InlineData(7.5f, 4.5f)]
    [InlineData(2.5f, 0)]
    public void LightningKillsUnitsInStruckBuilding(float units, float left)
    {
        var match = new TestMatch { startParameters = new() { mapWeather = MapWeather.Lightning } }.Add(0, 0, 0, 0);
        SetUp(match);
        match.parameters.weather.lightningPointKillValue = 3;
        var battle = match.Load();
        var point = Point(battle, 0).garrison;
        point.value = units;
        battle.RunUntil(() => battle.environment.lightning.values.lightningTick > 0);
        Assert.Equal(left, point.value);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(5000, 12)]
    public void LightningKillsUnitsWithinItsRange(float range, int dead)
    {
        var battle = Create(MapWeather.Lightning, setUp: match =>
        {
            match.parameters.weather.lightningKillRange = range;
            match.parameters.weather.lightningKillTime = 3;
            match.parameters.weather.lightningTime = 100;
        });
        var deaths = new TestDeaths(battle);
        var (group, other) = (Send(battle, 6), Send(battle, 6, from: 2));
        battle.RunUntil(() => group.values.deadCount + other.values.deadCount > 0);
        Assert.Equal(dead, group.values.deadCount + other.values.deadCount);
        Assert.Equal(Enumerable.Repeat(DeathCause.ElectroShock, dead), deaths.seen);
        Assert.Contains(Units(group).Concat(Units(other)),
            unit => unit.values.isDead && unit.position == battle.environment.lightning.values.lightningPosition);
    }

    [Fact]
    public void BlizzardDeathsHaveCauseFrozen()
    {
        var battle = Create(MapWeather.Blizzard, setUp: match => match.parameters.weather.blizzardUnitKillSpeed = 0.1f);
        var (group, deaths) = (Send(battle, 3), new TestDeaths(battle));
        battle.RunUntil(() => group.values.deadCount == 3);
        Assert.Equal(Enumerable.Repeat(DeathCause.Frozen, 3), deaths.seen);
    }

    private static Battle Create(MapWeather weather, MapSeason season = MapSeason.Summer, Action<TestMatch>? setUp = null)
    {
        var match = new TestMatch { startParameters = new() { mapWeather = weather, mapSeason = season } }
            .Add(-500, 0, 1, 50).Add(500, 0, 2, 20).Add(-500, 400, 1, 20);
        SetUp(match);
        setUp?.Invoke(match);
        return match.Load();
    }

    private static void SetUp(TestMatch match)
    {
        var weather = match.parameters.weather;
        (weather.puddlesFillSpeed, weather.rainWaitTime, weather.puddlesDrySpeed, weather.noRainWaitTime) = (2, 4, 4, 6);
        (weather.snowWaitTime, weather.snowFillTimeRange) = (2, KX.Vector2.one);
        (weather.blizzardFillTime, weather.blizzardWaitTime) = (2, 3);
        (weather.lightningTime, weather.lightningWaitTime, weather.lightningKillTime, weather.lightningKillFactor) = (2, 3, 0.5f, 99);
    }

    private static int CountChanges<T>(Battle battle, float seconds, Func<T> read)
    {
        var (count, last) = (0, read());
        for (var left = (int)(seconds / TickTime); left > 0; left--)
        {
            battle.AdvanceTick();
            var now = read();
            if (!Equals(now, last)) count++;
            last = now;
        }
        return count;
    }
}
