using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>The season, light and weather that a match can have.</summary>
public static class MatchLook
{
    /// <summary>Lists the weathers of a season. In the map's own season, the map's own weather comes first.</summary>
    public static MapWeather[] GetWeathers(MapHeader map, MapSeason season)
    {
        var all = LandLook.GetWeathers(season);
        var usual = map.seasonConfig.mapWeather;
        return season == map.seasonConfig.mapSeason ? [usual, .. all.Where(weather => weather != usual)] : all;
    }

    /// <summary>Changes the season. If the new season doesn't have the current weather, the weather changes, too.</summary>
    public static BattleStartParameters SetSeason(MapHeader map, BattleStartParameters rules, MapSeason season)
    {
        var weathers = GetWeathers(map, season);
        return rules with { mapSeason = season, mapWeather = weathers.Contains(rules.mapWeather) ? rules.mapWeather : weathers[0] };
    }

    public static LocalizationKey GetTitle(MapHeader map, MapSeason season, MapWeather weather)
        => season == map.seasonConfig.mapSeason && weather == map.seasonConfig.mapWeather ? "Weather|Usual" : LandLook.GetTitle(weather);

    /// <summary>
    /// Returns the titles of the season, light and weather if they differ from the map's own, and of all special rules that are on.
    /// </summary>
    public static IEnumerable<LocalizationKey> FindSpecial(MapHeader map, BattleStartParameters rules)
    {
        var usual = map.seasonConfig;
        if (rules.mapSeason != usual.mapSeason) yield return $"Look|{rules.mapSeason}";
        if (rules.mapLight != usual.mapLight) yield return $"Look|{rules.mapLight}";
        if (rules.mapWeather != usual.mapWeather) yield return GetTitle(map, rules.mapSeason, rules.mapWeather);
        foreach (var rule in OptionalRule.all)
            if (rule.isOn(rules)) yield return rule.title;
    }
}
