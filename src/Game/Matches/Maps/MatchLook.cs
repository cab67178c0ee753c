using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>In which season, by which light and in which weather a match can take place.</summary>
public static class MatchLook
{
    /// <summary>That of the map first, if it suits the season, and then all others.</summary>
    public static MapWeather[] GetWeathers(MapHeader map, MapSeason season)
    {
        var all = LandLook.GetWeathers(season);
        var usual = map.seasonConfig.mapWeather;
        return season == map.seasonConfig.mapSeason ? [usual, .. all.Where(weather => weather != usual)] : all;
    }

    /// <summary>Weather that the other season doesn't have passes.</summary>
    public static BattleStartParameters SetSeason(MapHeader map, BattleStartParameters rules, MapSeason season)
    {
        var weathers = GetWeathers(map, season);
        return rules with { mapSeason = season, mapWeather = weathers.Contains(rules.mapWeather) ? rules.mapWeather : weathers[0] };
    }

    public static LocalizationKey GetTitle(MapHeader map, MapSeason season, MapWeather weather)
        => season == map.seasonConfig.mapSeason && weather == map.seasonConfig.mapWeather ? "Weather|Usual" : LandLook.GetTitle(weather);

    /// <summary>All that will be otherwise than usual on this map.</summary>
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
