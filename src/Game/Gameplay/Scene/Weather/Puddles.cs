using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>They grow in the rain and shrink after it. The large ones on the roads are those that slow armies down.</summary>
internal sealed class Puddles : Node
{
    private const int Count = 60;
    private const float FromBuildings = 130;
    private const float PictureWidth = 170;

    private readonly Swarm swarm;
    private readonly Quad[] full;

    public Puddles(Pictures pictures, MapCamera camera)
    {
        swarm = Add(new Swarm());
        using var barriers = Barriers.Find(camera.ground.scenery);
        var small = FindPlaces(camera, barriers).Select((place, i) => Lay(place, PictureWidth * (0.5f + 0.4f * (i * 0.618f % 1)), 1 + i % 2));
        full = [.. small, .. FindHollows(camera.map.zones, barriers).Select(hollow => Lay(hollow.center, hollow.width, 1))];

        Quad Lay(Vector2 place, float width, int shape)
            => new() { picture = pictures.Get($"effect/puddle-{shape}"), position = place, scale = Vector2.one * (width / PictureWidth) };
    }

    /// <summary>From 0 to 1.</summary>
    public float fullness { get; set; }

    protected override void Update(float elapsed)
    {
        swarm.Clear();
        if (fullness <= 0) return;
        foreach (var quad in full)
            swarm.Add(quad with { scale = quad.scale * (0.4f + 0.6f * fullness), color = Color.white.WithAlpha(float.Min(1, fullness * 2)) });
    }

    /// <summary>Water that is on the map but not on its picture: it is there only after rain.</summary>
    private static IEnumerable<(Vector2 center, float width)> FindHollows(MapZonesModule zones, SKPath barriers)
    {
        foreach (var zone in zones.list)
        {
            if ((zone.zoneType & (ZoneType.Water | ZoneType.Slowdown | ZoneType.Obstacle)) != (ZoneType.Water | ZoneType.Slowdown)) continue;
            zone.polygon.GetBound(out var center, out var size);
            var at = GroundFrame.ToPicture(center);
            if (!barriers.Contains(at.X, at.Y)) yield return (center, size.x);
        }
    }

    /// <summary>The same on every day, on dry land and away from the numbers of buildings.</summary>
    private static List<Vector2> FindPlaces(MapCamera camera, SKPath barriers)
    {
        var (random, land) = (new Random(camera.ground.scenery.seed), camera.ground.land);
        List<Vector2> places = [];
        for (var i = 0; i < Count; i++)
        {
            var place = new Vector2(land.xMin + random.NextSingle() * land.width, land.yMin + random.NextSingle() * land.height);
            var at = GroundFrame.ToPicture(place);
            var isDry = !barriers.Contains(at.X - 90, at.Y) && !barriers.Contains(at.X + 90, at.Y)
                && !barriers.Contains(at.X, at.Y - 40) && !barriers.Contains(at.X, at.Y + 40);
            if (isDry && !camera.map.points.list.Exists(point => Vector2.Distance(point.position, place) < FromBuildings)) places.Add(place);
        }
        return places;
    }
}
