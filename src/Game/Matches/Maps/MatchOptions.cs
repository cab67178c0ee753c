using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>How the player likes to play, wherever a map leaves that open. It is remembered on this machine.</summary>
public static class MatchOptions
{
    private const string TeamsKey = "Matches.Teams", FriendsApartKey = "Matches.FriendsApart", WeatherKey = "Matches.Weather",
        MoraleKey = "Matches.ManualMorale", EndKey = "Matches.NoSuddenDeath";
    private const int AnyWeather = -1;

    private static readonly MapWeather[] ofSummer = [MapWeather.Clear, MapWeather.Rain, MapWeather.Rain | MapWeather.Lightning];
    private static readonly MapWeather[] ofWinter = [MapWeather.Clear, MapWeather.Snow, MapWeather.Snow | MapWeather.Blizzard];

    /// <summary>Two against two instead of everyone for themselves.</summary>
    public static bool inTeams
    {
        get => PlayerPrefs.GetBool(TeamsKey, false);
        set => PlayerPrefs.SetBool(TeamsKey, value);
    }

    /// <summary>Players buy bonuses with their morale.</summary>
    public static bool manualMorale
    {
        get => PlayerPrefs.GetBool(MoraleKey, false);
        set => PlayerPrefs.SetBool(MoraleKey, value);
    }

    /// <summary>Matches may last as long as they like.</summary>
    public static bool noSuddenDeath
    {
        get => PlayerPrefs.GetBool(EndKey, false);
        set => PlayerPrefs.SetBool(EndKey, value);
    }

    /// <summary>Two people at this machine lead different teams, each with a computer player as their ally.</summary>
    public static bool areFriendsApart
    {
        get => PlayerPrefs.GetBool(FriendsApartKey, false);
        set => PlayerPrefs.SetBool(FriendsApartKey, value);
    }

    /// <summary>Guests have no buttons left to buy with.</summary>
    public static bool offersManualMorale => Sofa.guests.Count == 0;

    public static bool OffersTeams(MapHeader map) => map.HasMode(Mode.COOP) && map.HasMode(Mode.FFA);

    /// <summary>Some maps have none, and some are made for it.</summary>
    public static bool OffersNoSuddenDeath(MapHeader map) => !map.suddenDeathDisabled && map.suddenDeathTick == 0;

    /// <summary>That of the map first, and then all others of its season.</summary>
    public static MapWeather[] GetWeathers(MapHeader map)
    {
        var usual = map.seasonConfig.mapWeather;
        return [usual, .. (map.seasonConfig.mapSeason == MapSeason.Winter ? ofWinter : ofSummer).Where(weather => weather != usual)];
    }

    public static MapWeather GetWeather(MapHeader map)
    {
        var chosen = PlayerPrefs.GetInt(WeatherKey, AnyWeather);
        return GetWeathers(map).FirstOrDefault(weather => (int)weather == chosen, map.seasonConfig.mapWeather);
    }

    public static void SetWeather(MapHeader map, MapWeather weather)
        => PlayerPrefs.SetInt(WeatherKey, weather == map.seasonConfig.mapWeather ? AnyWeather : (int)weather);

    public static LocalizationKey GetTitle(MapHeader map, MapWeather weather)
        => weather == map.seasonConfig.mapWeather ? "Weather|Usual" : weather switch
        {
            MapWeather.Clear => "Weather|Clear",
            MapWeather.Rain => "Weather|Rain",
            MapWeather.Snow => "Weather|Snow",
            _ => weather.HasFlag(MapWeather.Lightning) ? "Weather|Thunderstorm" : "Weather|Blizzard",
        };

    /// <summary>What will be otherwise than usual on this map.</summary>
    public static IEnumerable<LocalizationKey> FindSpecialRules(MapHeader map)
    {
        if (GetWeather(map) != map.seasonConfig.mapWeather) yield return GetTitle(map, GetWeather(map));
        if (manualMorale && offersManualMorale) yield return "Options|ManualMorale";
        if (noSuddenDeath && OffersNoSuddenDeath(map)) yield return "Options|NoSuddenDeath";
    }

    public static void Apply(MapHeader map, Matching.Result match)
    {
        if (OffersTeams(map)) match.mode = inTeams ? Mode.COOP : Mode.FFA;
        match.specialParameters = new BattleStartParameters(map)
        {
            mapWeather = GetWeather(map),
            manualMorale = manualMorale && offersManualMorale,
            suddenDeathDisabled = noSuddenDeath && OffersNoSuddenDeath(map),
        };
    }
}
