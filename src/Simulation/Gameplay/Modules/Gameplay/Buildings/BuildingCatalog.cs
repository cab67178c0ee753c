using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Gameplay;

/// <summary>
/// All buildings that can stand in a match, by race, kind and level. The state of a match names them by their number here.
/// </summary>
public sealed class BuildingCatalog
{
    /// <summary>All buildings by their numbers. Number 0 means that there is none.</summary>
    private readonly List<BuildingInfo?> buildings = [null];

    /// <summary>For each race the numbers of one kind of building, from the lowest level.</summary>
    private readonly List<(RaceInfo race, PointType type, int[] levels)> kinds = [];

    public BuildingCatalog(IEnumerable<RaceInfo> races, ModType winModes, Func<PointType, bool> isOnMap)
    {
        foreach (var race in races.Distinct()) Add(race, race.GetBuildings(winModes, isOnMap));
    }

    public BuildingInfo? this[int id] => buildings[id];

    /// <summary>The number of the nearest level there is, or 0 when the race has no such building.</summary>
    public int Find(RaceInfo race, PointType type, int level)
        => GetLevels(race, type) is { } levels ? levels[int.Clamp(level, 1, levels.Length) - 1] : 0;

    /// <summary>The number of a building that a match is about, such as a throne; 0 where it isn't about the point, or the race has none.</summary>
    public int FindGoal(RaceInfo race, PointType type) => type == PointType.None ? 0 : Find(race, type, 1);

    /// <summary>
    /// What stands at a point at first: what the match is about, or else what the map says. Where the owner's race has no such building, that of
    /// the neutral one stands there.
    /// </summary>
    public int FindFirst(MapPointsModule.PointInfo point, ModType rules, RaceInfo race, RaceInfo neutral)
    {
        if (FindGoal(race, point.GetModeType(rules)) is not 0 and var goal) return goal;
        if (Find(race, point.startType, point.startLevel) is not 0 and var own) return own;
        if (Find(neutral, point.startType, point.startLevel) is not 0 and var other) return other;
        throw new InvalidOperationException($"Nobody can build what stands at {point.position}: {point.startType}");
    }

    public int GetMaxLevel(RaceInfo race, PointType type) => GetLevels(race, type)?.Length ?? 0;

    /// <summary>Adds the buildings of a race. Of two of the same level the later one counts, which only some battles have.</summary>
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
