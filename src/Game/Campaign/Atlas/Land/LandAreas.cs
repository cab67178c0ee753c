using KX;
using SkiaSharp;
using Stage.Drawing;
using VL2.Database;
using VL2.Views.Ground.Layers;
using VoronoiNS;

namespace VL2.Campaign;

/// <summary>Computes the area that several maps of a campaign cover together.</summary>
public static class LandAreas
{
    /// <summary>How far an area is shrunk on all sides.</summary>
    private const float Gap = 10;

    /// <summary>The approximate distance between two points of a border, and the width of the range in which they are shifted.</summary>
    private const float Distance = 50, Stray = 60;
    private const int Rounds = 5;

    /// <summary>The limits for the corners of areas, so that all borders are visible on every screen.</summary>
    private static readonly Vector2 lowest = new(-830, -430), highest = new(830, 380);

    /// <summary>Returns the area of all matching maps as one path. Other maps inside it are holes.</summary>
    public static SKPath Find(CampaignMapInfo campaign, Func<int, bool> isOwn)
    {
        var lines
            = campaign.territories.diagram.generatedCells.Where(cell => isOwn((int)cell.Value.color)).SelectMany(cell => cell.Value.lines).ToList();
        using var joined = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        foreach (var zone in LinesSegmentator.GetZones(new() { [1] = lines }))
        {
            using var outline = SmoothLine.Through(Round(Wander([.. zone.points.Select(corner => Clamp(corner.point))])), closed: true);
            joined.AddPath(outline);
        }
        using var area = joined.Detach();
        using var edge = HandDrawing.Pen(Color.white, 2 * Gap);
        using var taken = edge.GetFillPath(area);
        return area.Op(taken, SKPathOp.Difference) ?? new SKPath(area);
    }

    private static Vector2 Clamp(Vector2 position) => Vector2.Min(highest, Vector2.Max(lowest, position)) * CampaignLand.Scale;

    /// <summary>
    /// Makes a border irregular. The shift of each point depends only on its position, so that the borders of neighbouring areas match.
    /// </summary>
    private static Vector2[] Wander(Vector2[] corners)
    {
        var positions = new List<Vector2>();
        for (var i = 0; i < corners.Length; i++)
        {
            var from = corners[i];
            var delta = corners[(i + 1) % corners.Length] - corners[i];
            var steps = int.Max(1, (int)(delta.magnitude / Distance));
            for (var step = 0; step < steps; step++) positions.Add(Shift(from + delta * ((float)step / steps)));
        }
        return [.. positions];
    }

    private static Vector2 Shift(Vector2 position)
        => position + new Vector2(Noise.At(position.x / 160, position.y / 160) - 0.5f, Noise.At(position.x / 160 + 50, position.y / 160) - 0.5f)
        * Stray;

    /// <summary>Rounds all corners.</summary>
    private static Vector2[] Round(Vector2[] positions)
    {
        for (var round = 0; round < Rounds; round++)
        {
            var before = positions;
            positions = [.. before.Select((position, i) => (before[(i + before.Length - 1) % before.Length] + 2 * position
                + before[(i + 1) % before.Length])
                / 4)];
        }
        return positions;
    }
}
