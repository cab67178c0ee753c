using VL2.Database.Map.PathBuilding;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database;

public sealed partial class MapData
{
    /// <summary>Prepares the map for a battle, and derives what files needn't repeat.</summary>
    public void OnLoad(BattleParametersInfo parameters)
    {
        zones.ScanCoverages();
        routes.ScanZones(zones);
        routes.FitLanes(new MapObstacles(points.list, zones.list), LaneSettings.Of(parameters));
    }
}
