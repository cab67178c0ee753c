using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>The match settings that the player has chosen last. They are stored on this machine.</summary>
public static class MatchOptions
{
    private const string ComplexityKey = "Matches.Complexity", TeamsKey = "Matches.Teams", FriendsApartKey = "Matches.FriendsApart",
        SeasonKey = "Matches.Season", LightKey = "Matches.Light", WeatherKey = "Matches.Weather";

    /// <summary>The stored value that stands for the map's own setting.</summary>
    private const int MapDefault = -1;

    /// <summary>The strength of computer players.</summary>
    public static AIComplexity complexity
    {
        get => MapPointsModule.complexityTypes[PlayerPrefs.GetInt(ComplexityKey, 0)];
        set => PlayerPrefs.SetInt(ComplexityKey, Array.IndexOf(MapPointsModule.complexityTypes, value));
    }

    /// <summary>Whether two play against two, instead of everyone for themselves.</summary>
    public static bool inTeams
    {
        get => PlayerPrefs.GetBool(TeamsKey, false);
        set => PlayerPrefs.SetBool(TeamsKey, value);
    }

    /// <summary>Whether two players at this machine are opponents in matches with teams.</summary>
    public static bool areFriendsApart
    {
        get => PlayerPrefs.GetBool(FriendsApartKey, false);
        set => PlayerPrefs.SetBool(FriendsApartKey, value);
    }

    public static bool OffersTeams(MapHeader map) => map.HasMode(Mode.COOP) && map.HasMode(Mode.FFA);

    /// <summary>
    /// Returns the special rules that the player can choose. Manual morale isn't offered if guests play at this machine, because the screen then has
    /// no room for its buttons.
    /// </summary>
    public static OptionalRule[] GetRules(MapHeader map)
        => [.. new[] { OptionalRule.manualMorale, OptionalRule.noSuddenDeath, OptionalRule.bestCards }
            .Where(rule => rule.IsOpen(map) && (rule != OptionalRule.manualMorale || LocalPlayers.guests.Count == 0))];

    public static BattleStartParameters Read(MapHeader map)
    {
        var usual = map.seasonConfig;
        var rules = MatchLook.SetSeason(map, new(map), (MapSeason)Get(SeasonKey, (int)usual.mapSeason));
        rules.mapLight = (MapLight)Get(LightKey, (int)usual.mapLight);
        var weather = (MapWeather)Get(WeatherKey, (int)rules.mapWeather);
        if (MatchLook.GetWeathers(map, rules.mapSeason).Contains(weather)) rules.mapWeather = weather;
        return GetRules(map).Aggregate(rules, (all, rule) => rule.set(all, PlayerPrefs.GetBool(KeyOf(rule), false)));
    }

    public static void Save(MapHeader map, BattleStartParameters rules)
    {
        var usual = map.seasonConfig;
        Set(SeasonKey, (int)rules.mapSeason, (int)usual.mapSeason);
        Set(LightKey, (int)rules.mapLight, (int)usual.mapLight);
        Set(WeatherKey, (int)rules.mapWeather, (int)usual.mapWeather);
        foreach (var rule in GetRules(map)) PlayerPrefs.SetBool(KeyOf(rule), rule.isOn(rules));
    }

    public static void Apply(MapHeader map, Matching.Result match)
    {
        if (OffersTeams(map)) match.mode = inTeams ? Mode.COOP : Mode.FFA;
        match.specialParameters = Read(map);
    }

    private static string KeyOf(OptionalRule rule) => $"Matches.{rule.name}";

    private static int Get(string key, int usual) => PlayerPrefs.GetInt(key, MapDefault) is not MapDefault and var chosen ? chosen : usual;

    private static void Set(string key, int value, int usual) => PlayerPrefs.SetInt(key, value == usual ? MapDefault : value);
}
