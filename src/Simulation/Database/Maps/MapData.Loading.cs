using KX;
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

    /// <summary>The extent of all points, with a border around it.</summary>
    public Vector2 GetSize(float offset)
    {
        var places = points.list.Select(point => point.position).ToList();
        return places.Aggregate(Vector2.Max) - places.Aggregate(Vector2.Min) + new Vector2(2, 2) * offset;
    }
}
