using KX;
using KX.Content;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>Lets woods grow between the places of a campaign, each of the trees of its own country.</summary>
internal static class CampaignPlants
{
    private const float FromRoads = 70;

    private static readonly Vector2 spacing = new(78, 56);

    /// <summary>Grows the same plants at the same places every time.</summary>
    public static IEnumerable<MapScenery.Thing> Grow(CampaignLand land)
    {
        var (random, free, area) = (new Random(land.scenery.seed), new FreeLand(land.scenery, land.map, CampaignLand.area), CampaignLand.area);
        for (var y = area.yMin; y < area.yMax; y += spacing.y)
            for (var x = area.xMin; x < area.xMax; x += spacing.x)
            {
                var place = new Vector2(x + (random.NextSingle() - 0.5f) * spacing.x, y + (random.NextSingle() - 0.5f) * spacing.y);
                var isWood = Noise.At(place.x / 210 + land.scenery.seed, place.y / 150) < land.scenery.trees;
                if (free.GetDistance(place) < FromRoads || free.IsTaken(place, 35) || free.TouchesPicture(place, new(60, 80))) continue;
                var style = land.GetStyle(land.FindZone(place));
                if (isWood) yield return Plant(style.trees, place, random);
                else if (random.Next(9) == 0) yield return Plant(style.undergrowth, place, random);
            }
    }

    private static MapScenery.Thing Plant(PictureId[] kinds, Vector2 place, Random random)
        => new() { picture = kinds[random.Next(kinds.Length)], at = place, scale = 0.48f + 0.2f * random.NextSingle() };
}
