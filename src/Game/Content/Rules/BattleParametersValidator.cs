/*
 * Tests the parameters of a battle before they are used in calculations, from weather and snow to
 * marching rows and leagues. Check goes through the groups one by one and gives each failure the
 * path of its field. The plain divisors of the weather come as pairs from GetWeatherDivisors, and
 * both lists of leagues go through CheckLeagues.
 */
using VL2.Database;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Content.Rules;

/// <summary>Checks the parameters of battles. Many are divisors, so a 0 would break a match.</summary>
internal sealed class BattleParametersValidator : RecordValidator<BattleParametersInfo>
{
    protected override void Check(BattleParametersInfo parameters)
    {
        var (weather, winter, grass) = (parameters.weather, parameters.winter, parameters.grass);
        var attack = parameters.unitsAttack;
        // The index must point into the list: with two configurations, 0 and 1 pass, and 2 fails.
        // When attacks are disabled, neither the index nor the list matters.
        Expect(!attack.enabled || (attack.configIndex >= 0 && attack.configIndex < attack.configs.Length), "unitsAttack",
            "Units can't attack without a configuration");
        foreach (var (value, name) in GetWeatherDivisors(weather))
            Expect(value > 0, $"weather.{name}", $"{name} must be above 0: time or speed is divided by it");
        Expect(weather.blizzardUnitKillFactor is { x: > 0, y: > 0 }, "weather.blizzardUnitKillFactor",
            "blizzardUnitKillFactor must be above 0: time is divided by it");
        Expect(winter.gridSize > 0, "winter.gridSize", "The snow is divided into cells of this size");
        // An empty list has to be excluded separately, since All would accept it.
        Expect(winter.speed is { Length: > 0 } && winter.speed.All(entry => entry.speed > 0), "winter.speed",
            "Each speed must be above 0, or units couldn't walk through snow");
        // The upper limit comes from the lanes of a route, so it follows when LanesCount changes.
        Expect(parameters.common.unitsInRow is > 0 and <= Spline.Offset.LanesCount, "common.unitsInRow",
            $"Units march in rows of {Spline.Offset.LanesCount} at most");
        Expect(parameters.units is { defaultSpeed: > 0, speed: > 0 }, "units", "Units need a speed");
        Expect(parameters.units.killBombArc != null, "units.killBombArc", "\"killBombArc\" is missing: the arc in which killed units fly");
        Expect(grass is { sizeX: > 0, sizeY: > 0 }, "grass.sizeX", "Grass grows in tufts of this size");
        Expect(grass.invisibilityInfo is { fadeinDuration: > 0, fadeoutDuration: > 0 },
            "grass.invisibilityInfo", "The durations of fading must be above 0");
        Expect(parameters.suddenDeath.defaultInfo != null, "suddenDeath", "A match needs an end");
        CheckLeagues(parameters.customConfigsByLeagueForNeutral, "customConfigsByLeagueForNeutral");
        CheckLeagues(parameters.customConfigsByLeagueForPlayer, "customConfigsByLeagueForPlayer");
    }

    /// <summary>
    /// Each name becomes part of the reported path and the message, so it must match the field that
    /// the value is read from. A new divisor only needs another pair here. Of snowFillTimeRange,
    /// only x is included.
    /// </summary>
    private static (float value, string name)[] GetWeatherDivisors(BattleParametersInfo.Weather weather) =>
    [
        (weather.blizzardUnitKillSpeed, "blizzardUnitKillSpeed"), (weather.blizzardUnitSpeedFactor, "blizzardUnitSpeedFactor"),
        (weather.blizzardFillTime, "blizzardFillTime"), (weather.blizzardWaitTime, "blizzardWaitTime"),
        (weather.puddlesFillSpeed, "puddlesFillSpeed"), (weather.puddlesDrySpeed, "puddlesDrySpeed"),
        (weather.rainWaitTime, "rainWaitTime"), (weather.noRainWaitTime, "noRainWaitTime"),
        (weather.snowWaitTime, "snowWaitTime"), (weather.snowFillTimeRange.x, "snowFillTimeRange"),
        (weather.lightningTime, "lightningTime"), (weather.lightningWaitTime, "lightningWaitTime"), (weather.lightningKillTime, "lightningKillTime"),
    ];

    private void CheckLeagues(BattleParametersInfo.CustomConfigsByLeague configs, string field)
    {
        var leagues = (configs.items ?? []).Select(item => item.leagueIndex).ToArray();
        // 4, 2, 0 passes, as does no list at all. 2, 4, 0 fails because sorting changes it, and 4,
        // 2 fails because nothing stands for league 0. Equal neighbours don't count as disorder.
        Expect(leagues.Length == 0 || (leagues[^1] == 0 && leagues.SequenceEqual(leagues.OrderDescending())), field,
            "The leagues must be in descending order, and end with 0");
    }
}
