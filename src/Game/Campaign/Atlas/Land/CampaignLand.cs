using System.Collections.Concurrent;
using KX;
using KX.Content;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>
/// A campaign's land in the format that the map painter uses. Roads connect the places, and each place has the ground and the plants of its own map.
/// </summary>
public sealed class CampaignLand
{
    /// <summary>The factor from the campaign's coordinates to those of the painted land.</summary>
    public const float Scale = 1.94f;

    /// <summary>The extent of the painted land, in its own coordinates.</summary>
    public static readonly Rect area
        = new(CampaignTerritories.land.x * Scale, CampaignTerritories.land.y * Scale, CampaignTerritories.land.width * Scale,
        CampaignTerritories.land.height * Scale);

    private static readonly ConcurrentDictionary<CampaignMapInfo, CampaignLand> known = [];

    private readonly GroundStyle[] styles;

    private CampaignLand(CampaignMapInfo campaign)
    {
        this.campaign = campaign;
        scenery = campaign.land as MapScenery ?? throw new InvalidDataException($"The campaign {campaign.name} has no land");
        styles = Array.ConvertAll(campaign.maps, map => (map.mapInfo!.mapData!()!.frontObjectSource as MapScenery)?.style ?? scenery.style);
        map = Join(campaign);
        plants = [.. CampaignPlants.Grow(this)];
    }

    public CampaignMapInfo campaign { get; }

    public MapScenery scenery { get; }

    /// <summary>The places of the campaign, with the roads between them.</summary>
    public MapData map { get; }

    public MapScenery.Thing[] plants { get; }

    /// <summary>The landmarks of the land. They are drawn over the haze of the <see cref="TerritoryOverlay"/>.</summary>
    public MapScenery.Thing[] landmarks => scenery.things;

    /// <summary>Returns the land of a campaign from the cache, or creates it. Thread-safe.</summary>
    public static CampaignLand Get(CampaignMapInfo campaign) => known.GetOrAdd(campaign, campaign => new(campaign));

    public static Vector2 GetPosition(CampaignMapInfo campaign, int index) => campaign.maps[index].position * Scale;

    /// <inheritdoc cref="CampaignTerritories.FindOwner"/>
    public int FindZone(Vector2 position) => campaign.territories.FindOwner(position / Scale);

    public GroundStyle GetStyle(int zone) => styles[zone];

    private static MapData Join(CampaignMapInfo campaign)
    {
        var map = new MapData();
        for (var i = 0; i < campaign.maps.Length; i++)
        {
            map.points.list.Add(new() { position = GetPosition(campaign, i) });
            foreach (var other in campaign.territories.GetNeighbours(i).Where(other => other > i))
            {
                var road = new MapRoutesModule.SplineRouteInfo { pointFromId = i, pointToId = other };
                road.SetWayPoints([GetPosition(campaign, i), GetPosition(campaign, other)]);
                map.routes.list.Add(road);
            }
        }
        return map;
    }
}

/// <summary>Places forests between the maps of a campaign. The trees fit the style of the nearest map.</summary>
internal static class CampaignPlants
{
    private const float FromRoads = 70;

    private static readonly Vector2 spacing = new(78, 56);

    /// <summary>Returns the plants. The result is always the same for the same land.</summary>
    public static IEnumerable<MapScenery.Thing> Grow(CampaignLand land)
    {
        var area = CampaignLand.area;
        var free = new PlantableLand(land.scenery, land.map, area);
        var random = new Random(land.scenery.seed);
        for (var y = area.yMin; y < area.yMax; y += spacing.y)
            for (var x = area.xMin; x < area.xMax; x += spacing.x)
            {
                var position = new Vector2(x + (random.NextSingle() - 0.5f) * spacing.x, y + (random.NextSingle() - 0.5f) * spacing.y);
                var isWood = Noise.At(position.x / 210 + land.scenery.seed, position.y / 150) < land.scenery.trees;
                if (free.GetDistance(position) < FromRoads || free.IsTaken(position, 35) || free.TouchesPicture(position, new(60, 80))) continue;
                var style = land.GetStyle(land.FindZone(position));
                if (isWood) yield return Plant(style.trees, position, random);
                else if (random.Next(9) == 0) yield return Plant(style.undergrowth, position, random);
            }
    }

    private static MapScenery.Thing Plant(PictureId[] kinds, Vector2 position, Random random)
        => new() { picture = kinds[random.Next(kinds.Length)], at = position, scale = 0.48f + 0.2f * random.NextSingle() };
}
