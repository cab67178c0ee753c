/*
 * Checks the numbers that a battle calculates with: attack, weather, snow, grass, sudden death and
 * the settings for leagues. Check tests single values in place, each with the path of its field
 * and the reason for the limit. The two lists of leagues share one rule, so they go through
 * CheckLeagues.
 */
using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>Many of these numbers are divisors: a match with a 0 among them ends in nonsense.</summary>
internal sealed class BattleParametersRule : RecordRule<BattleParametersInfo>
{
    protected override void Check(BattleParametersInfo parameters)
    {
        var (weather, winter, grass) = (parameters.weather, parameters.winter, parameters.grass.invisibilityInfo);
        Expect(parameters.unitsAttack is { enabled: false } or { configs.Length: > 0 }, "unitsAttack", "Units can't attack without a configuration");
        Expect(weather.blizzardUnitKillSpeed > 0, "weather.blizzardUnitKillSpeed", "Speeds are divided by it");
        Expect(weather.blizzardUnitSpeedFactor > 0, "weather.blizzardUnitSpeedFactor", "Speeds are divided by it");
        Expect(weather.blizzardUnitKillFactor is { x: > 0, y: > 0 }, "weather.blizzardUnitKillFactor", "Speeds are divided by it");
        Expect(winter is { gridSize: > 0, meshGridSize: > 0 }, "winter.gridSize", "The snow is divided into cells of this size");
        // The length is tested first because All is true for an empty list.
        Expect(winter.speed is { Length: > 0 } && winter.speed.All(entry => entry.speed > 0), "winter.speed", "No unit could walk through snow");
        Expect(grass is { fadeinDuration: > 0, fadeoutDuration: > 0 }, "grass.invisibilityInfo", "Units can't fade in no time");
        Expect(parameters.suddenDeath.defaultInfo != null, "suddenDeath", "A match needs an end");
        CheckLeagues(parameters.customConfigsByLeagueForNeutral, "customConfigsByLeagueForNeutral");
        CheckLeagues(parameters.customConfigsByLeagueForPlayer, "customConfigsByLeagueForPlayer");
    }

    private void CheckLeagues(BattleParametersInfo.CustomConfigsByLeague configs, string field)
    {
        var leagues = (configs.items ?? []).Select(item => item.leagueIndex).ToArray();
        // 5, 3, 0 passes; 3, 5, 0 isn't sorted, and 5, 3 lacks the final 0. An empty or missing
        // list is fine, and testing that first protects the access to the last entry.
        Expect(leagues.Length == 0 || (leagues[^1] == 0 && leagues.SequenceEqual(leagues.OrderDescending())), field, "Leagues stand from the highest down to 0");
    }
}
