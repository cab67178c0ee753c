using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Gameplay;

/// <summary>
/// All buildings that can exist in a match, by race, type and level. The state of a match refers to buildings by their ids in this catalog.
/// </summary>
public sealed class BuildingCatalog
{
    /// <summary>All buildings by id. Id 0 stands for no building.</summary>
    private readonly List<BuildingInfo?> buildings = [null];

    /// <summary>For each race and type, the ids of the buildings by level.</summary>
    private readonly List<(RaceInfo race, PointType type, int[] levels)> kinds = [];

    public BuildingCatalog(IEnumerable<RaceInfo> races, ModType winModes, Func<PointType, bool> isOnMap)
    {
        foreach (var race in races.Distinct()) Add(race, race.GetBuildings(winModes, isOnMap));
    }

    public BuildingInfo? this[int id] => buildings[id];

    /// <summary>The id of the building with the nearest existing level; 0 if the race has no building of this type.</summary>
    public int Find(RaceInfo race, PointType type, int level)
        => GetLevels(race, type) is { } levels ? levels[int.Clamp(level, 1, levels.Length) - 1] : 0;

    /// <summary>
    /// The id of a building with a special role in the match, such as a throne; 0 if the type is None or the race has no such building.
    /// </summary>
    public int FindModeBuilding(RaceInfo race, PointType type) => type == PointType.None ? 0 : Find(race, type, 1);

    /// <summary>
    /// The id of the building that stands at a point when the match starts. If the rules of the match need a throne or a beacon there, it replaces
    /// the building set in the map.
    /// </summary>
    public int FindFirst(MapPointsModule.PointInfo point, ModType rules, RaceInfo race, RaceInfo neutral)
    {
        if (FindModeBuilding(race, point.GetModeType(rules)) is not 0 and var goal) return goal;
        if (Find(race, point.startType, point.startLevel) is not 0 and var own) return own;
        if (Find(neutral, point.startType, point.startLevel) is not 0 and var other) return other;
        throw new InvalidOperationException($"No race has the building at {point.position}: {point.startType}");
    }

    public int GetMaxLevel(RaceInfo race, PointType type) => GetLevels(race, type)?.Length ?? 0;

    /// <summary>Adds the buildings of a race. If two of them have the same type and level, the later one replaces the earlier one.</summary>
    private void Add(RaceInfo race, IEnumerable<BuildingInfo> all)
    {
        foreach (var kind in all.GroupBy(building => building.parameters!.type))
        {
            var levels = kind.GroupBy(building => building.parameters!.level).Select(level => level.Last())
                .OrderBy(building => building.parameters!.level).ToList();
            kinds.Add((race, kind.Key, [.. Enumerable.Range(buildings.Count, levels.Count)]));
            buildings.AddRange(levels);
        }
    }

    private int[]? GetLevels(RaceInfo race, PointType type)
    {
        foreach (var kind in kinds)
            if (kind.type == type && kind.race == race) return kind.levels;
        return null;
    }
}
