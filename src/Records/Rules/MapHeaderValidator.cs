/*
 * Checks whether a map can be offered and played: its own fields first, then its goal, seats and
 * points. The later checks need the map's content and are left out if GetCachedData returns none.
 * Each seat is checked alone, while each point is compared with the buildings of all races on the
 * map, in each kind of match that the map allows. Other validators cover the layout of points and
 * who owns them.
 */
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Database.Rules;

internal sealed class MapHeaderValidator : RecordValidator<MapHeader>
{
    /// <summary>
    /// Only a map with a battle royale in use may have this many; the others are held to
    /// MapHeader.MaxPlayersPerScreen.
    /// </summary>
    private const int MaxPlayers = 8;

    protected override void Check(MapHeader map)
    {
        var players = map.players ?? [];
        Expect(map.mapId > 0, "mapId", "A map needs a number above 0, to which other records refer");
        Expect(!map.title.IsNone(), "title", "A map needs a title");
        Expect(map.mapData != null, "mapData", "The data of the map is missing");
        Expect(!map.isOnlyLesson || map is { tutorial: true, ignoreInCustom: true }, "isOnlyLesson",
            "Such a map needs \"tutorial\" and \"ignoreInCustom\", so that it isn't offered for matches against others");
        Expect(map.HasModType(ModType.Any), "gameMode", "The game modes that can be played on the map are missing");
        Expect(map.neutralRace is not null, "neutralRace", "The neutral buildings need a race");
        var max = map.GetCachedData() is { environment.battleRoyal.isUsed: true } ? MaxPlayers : MapHeader.MaxPlayersPerScreen;
        Expect(players.Length > 1 && players.Length <= max, "players", $"Such a map is made for 2 to {max} players");
        // Four seats with three different colours fail. Missing players count as one shared
        // colour, so two of them fail too.
        Expect(players.Select(seat => seat.player?.color).Distinct().Count() == players.Length, "players",
            "Two players have the same colour");
        Expect(!map.HasMode(Mode.COOP) || HasTeams(players), "players",
            "\"modes\" contains one with teams, so each player needs a \"team\", and all teams need the same size");
        if (map.GetCachedData() is not { } data) return;
        // The first countOnMap points are on the map, and the rest lie outside. If countOnMap is
        // 10, an eleventh point is needed.
        Expect(map.goal != MapHeader.Goal.HoldOut || data.points.list.Count > data.environment.outmapUnits.countOnMap, "goal",
            "There are no points outside the map from which the armies could come");
        Expect(map.goal != MapHeader.Goal.Journey || data.environment.mapScrollerConfig.actionSequence is { Length: > 0 }, "goal",
            "The script that moves the screen is missing: \"actionSequence\"");
        // Comparing the two answers catches both mistakes: this goal without such an effect, and
        // such an effect with another goal.
        Expect((map.goal == MapHeader.Goal.TakeOne) == FindEndEffects(data).Any(), "goal",
            "A map needs this goal if the capture of one building ends the match, and only then");
        for (var i = 0; i < players.Length; i++) CheckSeat(players[i], $"players.{i}");
        for (var i = 0; i < data.points.list.Count; i++) CheckPoint(data.points.list[i], map, data, $"mapData.points.list.{i}");
    }

    /// <summary>The effects that end a match when their building is taken.</summary>
    public static IEnumerable<PointsEndGameOnCatch> FindEndEffects(MapData map)
        => map.points.list.SelectMany(point => point.autostartSkillResource?.items ?? []).SelectMany(item => item.modificators)
            .OfType<PointsEndGameOnCatch>();

    /// <summary>
    /// Two teams of two pass. Teams of two and one fail, as does a single team, or any seat with
    /// Team.None.
    /// </summary>
    private static bool HasTeams(PlayerData[] players)
    {
        var teams = players.GroupBy(seat => seat.team, (team, seats) => (team, size: seats.Count())).ToArray();
        return teams.Length > 1 && Array.TrueForAll(teams, team => team.team != Team.None && team.size == teams[0].size);
    }

    private void CheckSeat(PlayerData seat, string path)
    {
        Expect(seat.player is { isNeutral: false }, path, "The player is missing, or is the neutral one");
        // The hero of the seat comes first, and the one in botInfo is used only if that is
        // missing.
        Expect(seat.race is not null && (seat.hero ?? seat.botInfo?.heroInfo) is not null, path,
            "A player needs a race, and a hero for computer players");
    }

    /// <summary>Checks that each race on the map has the point's building in every kind of match that the map allows.</summary>
    private void CheckPoint(MapPointsModule.PointInfo point, MapHeader map, MapData data, string path)
    {
        var players = map.players ?? [];
        // MapPointsValidator reports a missing type, so it isn't reported again for each race.
        if (point.startType == PointInfo.Type.None) return;
        // The neutral race counts too, and missing races are dropped. IsPow2 keeps single flags:
        // 1, 2 and 4 are tried, but not 0 or a combination such as 3.
        foreach (var race in players.Select(seat => seat.race).Append(map.neutralRace).OfType<RaceInfo>().Distinct())
            foreach (var way in Enum.GetValues<ModType>().Where(way => int.IsPow2((int)way) && map.HasModType(way)))
                Expect(CanHave(race, point, way, data), path,
                    $"{race.name} has no {point.startType} of level {point.startLevel} in a match of {way}: "
                    + "its \"buildingsFilter\" or \"buildings\" must name one");
    }

    private static bool CanHave(RaceInfo race, MapPointsModule.PointInfo point, ModType way, MapData data)
    {
        // Only the highest level counts: if a race has this type up to level 3, a point of level 3
        // passes and one of level 4 fails.
        var levels = race.GetBuildings(way, data.points.Has)
            .Where(building => building.parameters?.type == point.startType).Select(building => building.parameters!.level).ToArray();
        // a missing basic kind is reported by RaceValidator
        return levels.Length > 0 ? point.startLevel <= levels.Max() : RaceValidator.kinds.Contains(point.startType);
    }
}
