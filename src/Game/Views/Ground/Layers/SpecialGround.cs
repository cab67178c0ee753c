using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground.Layers;

/// <summary>
/// Ground that does something to armies, so that one sees why they are slow there, or why no tower shoots at them: mud with puddles, and ferns
/// that cover whoever walks there.
/// </summary>
internal sealed record SpecialGround(MapScenery.Shape[] mud, MapScenery.Shape[] hideouts)
{
    private const int PuddleRoom = 4600, FernRoom = 560;

    private static readonly Color wet = Color.Parse("#6d4f38");
    private static readonly Color fern = Color.Parse("#4d8a58");
    private static readonly Color tip = Color.Parse("#82b56c");
    private static readonly Color shadow = Color.Parse("#2f5a48");

    public static SpecialGround Of(MapData map) => new(Find(map, IsMud), Find(map, IsHideout));

    /// <summary>Whether the ground shows what the zone does.</summary>
    public static bool Shows(MapZonesModule.ZoneInfo zone) => IsMud(zone) || IsHideout(zone);

    public void Paint(SKCanvas canvas, GroundStyle style, int seed)
    {
        if (mud.Length > 0) PaintMud(canvas, style, new(seed));
        if (hideouts.Length > 0) PaintHideouts(canvas, new(seed));
    }

    /// <summary>Fords are seen by their water, and ice makes armies faster.</summary>
    private static bool IsMud(MapZonesModule.ZoneInfo zone)
        => (zone.zoneType & (ZoneType.Slowdown | ZoneType.Water | ZoneType.Obstacle)) == ZoneType.Slowdown && zone.slowdownValue > 1;

    private static bool IsHideout(MapZonesModule.ZoneInfo zone)
        => (zone.zoneType & (ZoneType.BlindZone | ZoneType.Obstacle)) == ZoneType.BlindZone;

    private static MapScenery.Shape[] Find(MapData map, Predicate<MapZonesModule.ZoneInfo> isMeant)
        => [.. map.zones.list.FindAll(isMeant).Select(zone => new MapScenery.Shape { points = zone.points })];

    private void PaintMud(SKCanvas canvas, GroundStyle style, Random random)
    {
        using var even = GroundFrame.Join(mud);
        using var area = Hand.Roughen(even, 38, 9, random.Next());
        var color = Color.Lerp(wet, style.pathEdge, 0.3f);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
        using var verge = Hand.Pen(color, 30, 0.5f);
        verge.MaskFilter = blur;
        using var bed = Hand.Fill(color, 0.9f);
        canvas.DrawPath(area, verge);
        canvas.DrawPath(area, bed);
        canvas.Save();
        canvas.ClipPath(area, antialias: true);
        using var clods = new SKPathBuilder();
        using var puddles = new SKPathBuilder();
        foreach (var place in Scatter(mud, PuddleRoom, random))
            Hand.AddBlot(random.Next(3) == 0 ? puddles : clods, place, 14 + 26 * random.NextSingle(), random);
        Hand.PaintRaised(canvas, clods, Color.Lerp(color, style.path, 0.22f), Color.Lerp(color, Color.black, 0.3f));
        Hand.PaintRaised(canvas, puddles, Color.Lerp(color, style.water, 0.6f), Color.Lerp(color, Color.black, 0.3f));
        canvas.Restore();
    }

    /// <summary>Each fern hides the foot of the one behind.</summary>
    private void PaintHideouts(SKCanvas canvas, Random random)
    {
        using var area = GroundFrame.Join(hideouts);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
        using var shade = Hand.Fill(shadow, 0.55f);
        shade.MaskFilter = blur;
        canvas.DrawPath(area, shade);
        foreach (var place in Scatter(hideouts, FernRoom, random).OrderBy(place => place.Y)) PaintFern(canvas, place, random);
    }

    private static void PaintFern(SKCanvas canvas, SKPoint foot, Random random)
    {
        const int leaves = 5;
        using var drawn = new SKPathBuilder();
        var length = 24 + 12 * random.NextSingle();
        for (var i = 0; i < leaves; i++)
        {
            var (up, aside) = MathF.SinCos(MathF.PI * (i + 0.2f + 0.6f * random.NextSingle()) / leaves);
            var (x, y) = (aside * length, -up * length * 0.7f);
            drawn.MoveTo(foot);
            drawn.RQuadTo(x * 0.4f - 4, y - 9, x, y);
            drawn.RQuadTo(-x * 0.3f, -y * 0.2f + 4, -x, -y);
        }
        Hand.PaintRaised(canvas, drawn, Color.Lerp(fern, tip, random.NextSingle()), shadow);
    }

    /// <summary>Finds places all over the shapes.</summary>
    /// <param name="room">How much land each of the places has.</param>
    private static IEnumerable<SKPoint> Scatter(MapScenery.Shape[] shapes, int room, Random random)
    {
        foreach (var shape in shapes)
        {
            using var area = GroundFrame.ToPath(shape);
            for (var left = area.Bounds.Width * area.Bounds.Height / room; left > 0; left--)
            {
                var place = Soil.Anywhere(area.Bounds, random);
                if (area.Contains(place.X, place.Y)) yield return place;
            }
        }
    }
}
