using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using static VL2.Managers.Multiplayer.Matching;

namespace Server.Battles.Rooms;

/// <summary>The rules that the host of a room has chosen for its matches.</summary>
/// <param name="tournament">The tournament rules, used if the host turns them on.</param>
internal sealed class RoomSettings(MapHeader map, CustomTournamentConfig tournament)
{
    public MapHeader map { get; private set; } = map;

    public Mode mode { get; private set; } = ChooseMode(map, Mode.FFA);

    public ModType winMode { get; private set; } = map.defaultMode;

    public BattleStartParameters parameters { get; private set; } = new(map);

    public bool isTournament { get; private set; }

    /// <summary>
    /// Whether players can choose a map for a custom match: multiplayer maps and those made by players, but none that are only for lessons or the
    /// campaign.
    /// </summary>
    public static bool IsSelectable(MapHeader map)
        => map is { isForFreePlay: true, players.Length: > 0 } and ({ multiplayer: true } or { pack: not null });

    /// <summary>Whether a map can be chosen now.</summary>
    public bool Allows(MapHeader other) => IsSelectable(other) && !(isTournament && tournament.bannedMapIds.Contains(other.mapId));

    /// <summary>Heroes that can't be used in the room's matches.</summary>
    public int[] bannedHeroes => isTournament ? tournament.bannedHeroIds : [];

    /// <summary>Turns the tournament rules on or off. They can't be turned on for a map that they ban.</summary>
    public bool SetTournament(bool isWanted)
    {
        if (isTournament == isWanted || isWanted && tournament.bannedMapIds.Contains(map.mapId)) return false;
        isTournament = isWanted;
        return true;
    }

    /// <summary>Changes the map, with its weather. Modes that it doesn't have are replaced by its defaults.</summary>
    public void Choose(MapHeader next, Mode wantedMode, ModType wantedWinMode)
    {
        if (next != map)
            parameters = parameters with
            {
                mapLight = next.seasonConfig.mapLight,
                mapSeason = next.seasonConfig.mapSeason,
                mapWeather = next.seasonConfig.mapWeather,
            };
        (map, mode) = (next, ChooseMode(next, wantedMode));
        winMode = next.FindMode(wantedWinMode);
    }

    public void Choose(BattleStartParameters wanted)
    {
        wanted.mapSeason = Enum.IsDefined(wanted.mapSeason) ? wanted.mapSeason : MapSeason.Summer;
        wanted.mapLight = Enum.IsDefined(wanted.mapLight) ? wanted.mapLight : MapLight.Day;
        wanted.specialRules = null; // rooms have no special rules, even if a client sends some
        wanted.mapWeather = RestrictWeather(wanted.mapWeather, wanted.mapSeason);
        parameters = wanted;
    }

    /// <param name="hasGuests">
    /// Whether several people play at one machine. Manual morale is switched off then, since they would have no buttons for it.
    /// </param>
    public void WriteTo(Result match, bool hasGuests)
    {
        (match.mapId, match.pack, match.mode, match.winMode) = (map.mapId, map.pack?.mark, mode, winMode);
        match.specialParameters = parameters with { manualMorale = parameters.manualMorale && !hasGuests };
        match.useCustomTournamentConfig = isTournament;
        match.customTournamentConfig = tournament;
    }

    private static Mode ChooseMode(MapHeader map, Mode wanted)
        => wanted is Mode.FFA or Mode.COOP && map.HasMode(wanted) ? wanted : map.HasMode(Mode.FFA) ? Mode.FFA : Mode.COOP;

    /// <summary>Removes impossible weather: snow needs winter, a blizzard needs snow, and lightning needs rain.</summary>
    private static MapWeather RestrictWeather(MapWeather weather, MapSeason season)
    {
        var allowed = MapWeather.Rain;
        if (weather.HasFlag(MapWeather.Rain)) allowed |= MapWeather.Lightning;
        if (season == MapSeason.Winter) allowed |= MapWeather.Snow;
        if (season == MapSeason.Winter && weather.HasFlag(MapWeather.Snow)) allowed |= MapWeather.Blizzard;
        return weather & allowed;
    }
}
