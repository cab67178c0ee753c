using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database;

public sealed partial class RaceInfo
{
    /// <summary>The levels of one kind of building, from the lowest.</summary>
    private readonly List<(PointType type, List<BuildingInfo> levels)> buildingsByTypeCache = [];

    /// <summary>The buildings that a battle needs in addition: for the way it is won, or for what stands on its map.</summary>
    public IEnumerable<BuildingInfo> GetAdditionalBuildings(ModType winModes, Func<PointType, bool> isOnMap)
        => (buildingsFilter ?? [])
            .Where(filter => (filter.modType & winModes) != 0 || (filter.buildingType != PointType.None && isOnMap(filter.buildingType)))
            .SelectMany(filter => filter.buildings ?? []);

    /// <summary>Sorts the buildings of a battle by kind and level. An additional building takes the place of the race's own.</summary>
    public void CreateCache(IEnumerable<BuildingInfo> additional)
    {
        ClearCache();
        foreach (var kind in (buildings ?? []).Concat(additional).GroupBy(building => building.parameters!.type))
            buildingsByTypeCache.Add((kind.Key, [.. kind.GroupBy(building => building.parameters!.level).Select(level => level.Last()).OrderBy(building => building.parameters!.level)]));
    }

    public void ClearCache() => buildingsByTypeCache.Clear();

    /// <summary>0 when the race has no such building.</summary>
    public int GetMaxBuildingLevel(PointType type) => GetLevels(type) is { } levels ? levels[^1].parameters!.level : 0;

    /// <summary>The nearest level there is.</summary>
    public BuildingInfo? GetBuildingInfo(PointType type, int level)
        => GetLevels(type) is { } levels ? levels[int.Clamp(level, 1, levels.Count) - 1] : null;

    public void GetBuildingsListContains(List<BuildingInfo> output, List<BuildingParametersInfo> parameters)
        => output.AddRange((buildings ?? []).Where(building => parameters.Contains(building.parameters!)));

    public IEnumerable<BuildingInfo> GetBuildingsList(Func<BuildingInfo, bool>? predicate = null)
        => predicate == null ? buildings ?? [] : (buildings ?? []).Where(predicate);

    private List<BuildingInfo>? GetLevels(PointType type)
    {
        foreach (var (candidate, levels) in buildingsByTypeCache)
            if (candidate == type) return levels;
        return null;
    }
}
