using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>The season, the light and the weather in which a match can take place.</summary>
public static class MatchLook
{
    /// <summary>Lists the weathers of a season, that of the map first, if it suits the season.</summary>
    public static MapWeather[] GetWeathers(MapHeader map, MapSeason season)
    {
        var all = LandLook.GetWeathers(season);
        var usual = map.seasonConfig.mapWeather;
        return season == map.seasonConfig.mapSeason ? [usual, .. all.Where(weather => weather != usual)] : all;
    }

    /// <summary>Changes the season. Weather that the new one doesn't have passes.</summary>
    public static BattleStartParameters SetSeason(MapHeader map, BattleStartParameters rules, MapSeason season)
    {
        var weathers = GetWeathers(map, season);
        return rules with { mapSeason = season, mapWeather = weathers.Contains(rules.mapWeather) ? rules.mapWeather : weathers[0] };
    }

    public static LocalizationKey GetTitle(MapHeader map, MapSeason season, MapWeather weather)
        => season == map.seasonConfig.mapSeason && weather == map.seasonConfig.mapWeather ? "Weather|Usual" : LandLook.GetTitle(weather);

    /// <summary>Lists all that will be otherwise than usual on this map.</summary>
    public static IEnumerable<LocalizationKey> FindSpecial(MapHeader map, BattleStartParameters rules)
    {
        var usual = map.seasonConfig;
        if (rules.mapSeason != usual.mapSeason) yield return $"Look|{rules.mapSeason}";
        if (rules.mapLight != usual.mapLight) yield return $"Look|{rules.mapLight}";
        if (rules.mapWeather != usual.mapWeather) yield return GetTitle(map, rules.mapSeason, rules.mapWeather);
        foreach (var rule in SpecialRule.all)
            if (rule.isOn(rules)) yield return rule.title;
    }
}
