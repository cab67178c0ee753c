/*
 * Checks Voronoi cells by their definition: a place belongs to the cell whose site is nearest, and
 * together the cells fill the bounds without gaps. Both tests run over the same maps, including
 * awkward ones where many cells meet in a point or sites coincide. CreateCells builds the cells
 * for both, and the nearest site is found by simply comparing distances.
 */
using KX;
using VoronoiNS;

namespace Simulation.Tests.VoronoiTests;

public class VoronoiGeneratorTests
{
    private static readonly Rect bounds = new(-1000, -500, 2000, 1000);

    /// <summary>
    /// On the circle all 24 sites are equally far from the centre, so their cells meet there. The
    /// row names each of its ten places twice.
    /// </summary>
    public static TheoryData<string, Vector2[]> Maps => new()
    {
        { "at random", Scatter(60) },
        // many cells meet in each corner
        { "on a grid", [.. Enumerable.Range(0, 50).Select(i => new Vector2(i % 10 * 190.3f - 900, i / 10 * 190.3f - 400))] },
        { "on a circle", [.. Enumerable.Range(0, 24).Select(i => VL2.Geometry.RotateByEllipse(i * 15, 400, 400))] },
        { "in a row, some on the same place", [.. Enumerable.Range(0, 20).Select(i => new Vector2(i % 10 * 100 - 450, 0))] },
    };

    [Theory, MemberData(nameof(Maps))]
    public void EveryPlaceBelongsToTheNearestSite(string map, Vector2[] sites)
    {
        var cells = CreateCells(sites);
        // Sites on the same place share one cell: the row has 20 sites but 10 cells.
        Assert.Equal(sites.Distinct().Count(), cells.Count);
        foreach (var place in Scatter(2000))
        {
            var nearest = cells.MinBy(cell => Vector2.Distance((Vector2)cell.position, place))!;
            var owners = cells.Where(cell => new VL2.Polygon(cell.region).TestPoint(place)).ToList();
            // on a border, rounding may give a different result
            if (owners is [var owner] && owner == nearest) continue;
            // A mismatch is accepted only if another site is as near as the nearest one, to within
            // 0.01.
            Assert.True(cells.Any(cell => cell != nearest && IsOnBorder(place, cell, nearest)), $"{map}: {place}");
        }
    }

    [Theory, MemberData(nameof(Maps))]
    public void NeighbouringCellsShareEdgesAndFillBounds(string map, Vector2[] sites)
    {
        // With one colour for all cells, inner edges drop out as pairs. If two neighbours
        // disagreed about their edge, it would remain and break the single outline.
        var lines = new OrderedDictionary<int, List<Line>> { { 7, CreateCells(sites).SelectMany(cell => cell.lines).ToList() } };
        var outline = Assert.Single(LinesSegmentator.GetZones(lines));
        Assert.Equal(7, outline.color);
        // No point occurs twice, so the outline doesn't touch itself.
        Assert.Equal(outline.points.Count, outline.points.Distinct().Count());
        Assert.True(new VL2.Polygon([.. outline.points.Select(p => p.point)]).GetBound(out var center, out var size), map);
        Assert.Equal((bounds.center, bounds.size), (center, size));
    }

    private static List<VoronoiCell> CreateCells(Vector2[] sites)
    {
        var generator = new VoronoiGenerator(sites, new uint[sites.Length], bounds);
        return [.. VoronoiDiagram.CreateDiagramFromVoronoiOutput(generator, true).generatedCells.Values];
    }

    private static bool IsOnBorder(Vector2 place, VoronoiCell a, VoronoiCell b)
        => MathF.Abs(Vector2.Distance((Vector2)a.position, place) - Vector2.Distance((Vector2)b.position, place)) < 0.01f;

    private static Vector2[] Scatter(int count)
    {
        // The fixed seed repeats the same sequence in each call, so failures can be reproduced.
        // The sites of the random map are therefore also the first 60 places tested.
        var random = new Random(5);
        return [.. Enumerable.Range(0, count).Select(_ => bounds.position + new Vector2(Next(bounds.width), Next(bounds.height)))];

        float Next(float length) => length * random.NextSingle();
    }
}
