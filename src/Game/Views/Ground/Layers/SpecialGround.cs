using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground.Layers;

/// <summary>
/// The ground of zones with an effect on armies: mud with puddles where armies are slow, and ferns where soldiers hide from towers.
/// </summary>
internal sealed record SpecialGround(MapScenery.Shape[] mud, MapScenery.Shape[] hideouts)
{
    private const int PuddleRoom = 4600, FernRoom = 560;

    private static readonly Color wet = Color.Parse("#6d4f38");
    private static readonly Color shadow = Color.Parse("#1c3340");
    private static readonly Color sunny = Color.Parse("#e8e27a");

    public static SpecialGround Of(MapData map) => new(Find(map, IsMud), Find(map, IsHideout));

    /// <summary>Whether the zone is painted as mud or as ferns.</summary>
    public static bool Shows(MapZonesModule.ZoneInfo zone) => IsMud(zone) || IsHideout(zone);

    /// <param name="paths">The roads, which stay visible on the mud and between the ferns.</param>
    public void Paint(SKCanvas canvas, GroundStyle style, Paths paths, int seed)
    {
        if (mud.Length > 0) PaintMud(canvas, style, paths, new(seed));
        if (hideouts.Length > 0) PaintHideouts(canvas, style, paths, new(seed));
    }

    /// <summary>Whether the zone is mud, and not a ford or ice.</summary>
    private static bool IsMud(MapZonesModule.ZoneInfo zone)
        => (zone.zoneType & (ZoneType.Slowdown | ZoneType.Water | ZoneType.Obstacle)) == ZoneType.Slowdown && zone.slowdownValue > 1;

    private static bool IsHideout(MapZonesModule.ZoneInfo zone)
        => (zone.zoneType & (ZoneType.BlindZone | ZoneType.Obstacle)) == ZoneType.BlindZone;

    private static MapScenery.Shape[] Find(MapData map, Predicate<MapZonesModule.ZoneInfo> isMeant)
        => [.. map.zones.list.FindAll(isMeant).Select(zone => new MapScenery.Shape { points = zone.points })];

    /// <summary>Paints mud with clods and puddles. On frozen land, the clods are covered with snow and the puddles are frozen.</summary>
    private void PaintMud(SKCanvas canvas, GroundStyle style, Paths paths, Random random)
    {
        using var even = GroundCoordinates.Join(mud);
        using var area = HandDrawing.Roughen(even, 80, 30, random.Next());
        var color = Color.Lerp(wet, style.pathEdge, 0.3f);
        var shade = Color.Lerp(color, Color.black, 0.3f);
        var (clod, puddle) = style.frozen
            ? (Color.Lerp(color, Color.white, 0.7f), Color.Lerp(style.water, Color.white, 0.4f))
            : (Color.Lerp(color, style.path, 0.22f), Color.Lerp(color, style.water, 0.6f));
        Paths.Paint(canvas, area, [], Tint(style, color, shade), random);
        canvas.Save();
        canvas.ClipPath(area, antialias: true);
        using var clods = new SKPathBuilder();
        using var puddles = new SKPathBuilder();
        foreach (var position in Scatter(mud, PuddleRoom, random))
            HandDrawing.AddBlot(random.Next(3) == 0 ? puddles : clods, position, 14 + 26 * random.NextSingle(), random);
        HandDrawing.PaintRaised(canvas, clods, clod, shade);
        paths.Paint(canvas, Tint(style, Color.Lerp(color, style.path, 0.25f), shade), random);
        HandDrawing.PaintRaised(canvas, puddles, puddle, shade);
        canvas.Restore();
    }

    /// <summary>Returns a copy of the style with other colours for roads.</summary>
    private static GroundStyle Tint(GroundStyle style, Color path, Color edge)
    {
        var tinted = DataAsset.Instantiate(style);
        (tinted.path, tinted.pathEdge) = (path, edge);
        return tinted;
    }

    /// <summary>Paints ferns from back to front. There are only a few on the roads, so that the roads stay visible.</summary>
    private void PaintHideouts(SKCanvas canvas, GroundStyle style, Paths paths, Random random)
    {
        using var area = GroundCoordinates.Join(hideouts);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
        using var shade = HandDrawing.Fill(Shade(style), 0.45f);
        shade.MaskFilter = blur;
        canvas.Save();
        canvas.ClipPath(paths.bare, SKClipOperation.Difference, antialias: true);
        canvas.DrawPath(area, shade);
        canvas.Restore();
        foreach (var position in Scatter(hideouts, FernRoom, random).OrderBy(position => position.Y))
            if (random.Next(6) == 0 || !paths.bare.Contains(position.X, position.Y)) PaintFern(canvas, position, style, random);
    }

    private static void PaintFern(SKCanvas canvas, SKPoint foot, GroundStyle style, Random random)
    {
        const int leaves = 5;
        using var path = new SKPathBuilder();
        var length = 24 + 12 * random.NextSingle();
        for (var i = 0; i < leaves; i++)
        {
            var (up, aside) = MathF.SinCos(MathF.PI * (i + 0.2f + 0.6f * random.NextSingle()) / leaves);
            var (x, y) = (aside * length, -up * length * 0.7f);
            path.MoveTo(foot);
            path.RQuadTo(x * 0.4f - 4, y - 9, x, y);
            path.RQuadTo(-x * 0.3f, -y * 0.2f + 4, -x, -y);
        }
        var tip = style.frozen ? Color.white : Color.Lerp(style.fern, sunny, 0.6f);
        HandDrawing.PaintRaised(canvas, path, Color.Lerp(style.fern, tip, random.NextSingle()), Shade(style));
    }

    /// <summary>The colour of the shade below ferns.</summary>
    private static Color Shade(GroundStyle style) => Color.Lerp(style.fern, shadow, 0.6f);

    /// <summary>Distributes random positions over the shapes.</summary>
    /// <param name="room">The area of land for each position.</param>
    private static IEnumerable<SKPoint> Scatter(MapScenery.Shape[] shapes, int room, Random random)
    {
        foreach (var shape in shapes)
        {
            using var area = GroundCoordinates.ToPath(shape);
            for (var left = area.Bounds.Width * area.Bounds.Height / room; left > 0; left--)
            {
                var position = Soil.Anywhere(area.Bounds, random);
                if (area.Contains(position.X, position.Y)) yield return position;
            }
        }
    }
}
