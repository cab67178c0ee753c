using VL2.Gameplay.Modules.Mods;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database;

public sealed partial class RaceInfo
{
    /// <summary>The buildings that a battle needs in addition: for the way it is won, or for what stands on its map.</summary>
    public IEnumerable<BuildingInfo> GetAdditionalBuildings(ModType winModes, Func<PointType, bool> isOnMap)
        => (buildingsFilter ?? [])
            .Where(filter => (filter.modType & winModes) != 0 || (filter.buildingType != PointType.None && isOnMap(filter.buildingType)))
            .SelectMany(filter => filter.buildings ?? []);

    public struct BuildingFilter
    {
        public ModType modType;
        public PointType buildingType;
        public BuildingInfo[]? buildings;
    }
}
