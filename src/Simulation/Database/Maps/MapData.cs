using VL2.Database.Map;
using VL2.Database.Map.PathBuilding;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database;

/// <summary>A whole map, as a battle uses it. Other data refers to a point by its index in <see cref="points"/>.</summary>
public sealed partial class MapData : DataAsset
{
    /// <summary>The scenery of the map, for the code that draws it.</summary>
    public DataAsset? frontObjectSource;
    public MapCampaignModule campaign = new();
    public MapAudioModule audio = new();
    public MapPointsModule points = new();
    public MapZonesModule zones = new();
    public MapDestructibleObjectsModule destructibleObjects = new();
    public MapTutorialModule tutorial = new();
    public MapBotModule bot = new();
    public MapEnvironmentModule environment = new();
    public CustomRulesInfo? defaultCustomRules;
    public CustomRulesInfo? neutralPlayerCustomRules;

    /// <summary>The last field, because the routes fill most of a map's file.</summary>
    public MapRoutesModule routes = new();

    /// <summary>The points where buildings stand, without the places outside of the map from which armies can come.</summary>
    public List<MapPointsModule.PointInfo> pointsOnMap => [.. points.list.Take(environment.outmapUnits.countOnMap)];

    /// <summary>Prepares the map for a battle, and calculates what its file doesn't contain.</summary>
    public void OnLoad(BattleParametersInfo parameters)
    {
        zones.ScanCoverages();
        routes.ScanZones(zones);
        routes.FitLanes(new MapObstacles(points.list, zones.list), LaneSettings.Of(parameters));
    }
}

/// <summary>One aspect of a map, such as its routes.</summary>
public abstract class MapModuleBase : DataAsset;
