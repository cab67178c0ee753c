/*
 * Checks how the edges of Voronoi cells are joined into outlines of territories. The GetZones
 * helper takes the whole way: sites and colours go through the generator and the diagram, the
 * edges are collected by colour, and LinesSegmentator links them into closed chains. The other
 * tests look at single steps: moving an outline inwards, comparing lines and finding the next line
 * of a chain.
 */
using KX;
using VoronoiNS;

namespace Simulation.Tests.VoronoiTests;

public class LinesSegmentatorTests
{
    /// <summary>A map of three by three square cells, each 10 wide. The colours are listed row by row from the bottom.</summary>
    private static List<Zone> GetZones(string colors)
    {
        // Index 5, for example, is in column 2 and row 1, so its site is at (25, 15). Index 4 is
        // the middle cell.
        var sites = Enumerable.Range(0, 9).Select(i => new Vector2(i % 3 * 10 + 5, i / 3 * 10 + 5)).ToList();
        var generator = new VoronoiGenerator(sites, [.. colors.Select(color => (uint)(color - '0'))], new(0, 0, 30, 30));
        var lines = new OrderedDictionary<int, List<Line>>();
        foreach (var cell in VoronoiDiagram.CreateDiagramFromVoronoiOutput(generator, true).generatedCells.Values)
        {
            if (!lines.ContainsKey((int)cell.color)) lines.Add((int)cell.color, []);
            // An edge between two cells of one colour gets into the list twice, once from each
            // cell, and must not appear in the outline.
            lines[(int)cell.color].AddRange(cell.lines);
        }
        return LinesSegmentator.GetZones(lines);
    }

    /// <summary>
    /// Points in the middle of a straight side are kept: two cells side by side have 4 corners and
    /// 2 such points. The ring has 4 * 3 points outside and 4 around the hole.
    /// </summary>
    [Theory]
    [InlineData("110000000", 1, new[] { 6 })] // two cells with one outline
    [InlineData("100000001", 1, new[] { 4, 4 })] // not adjacent
    [InlineData("111101111", 1, new[] { 12, 4 })] // around another territory
    public void EachTerritoryHasItsOutlines(string colors, int color, int[] corners)
    {
        var zones = GetZones(colors).Where(zone => zone.color == color);
        Assert.Equal(corners, zones.Select(zone => zone.points.Count).OrderDescending());
    }

    [Fact]
    public void OutlinesMoveInwards()
    {
        var zone = GetZones("110000000").Single(zone => zone.color == 1);
        Assert.Equal(zone.points.Select(p => p.point), LinesSegmentator.GetLines(zone, 0));

        // The distance is measured along the diagonal at a corner: √2 moves each side by 1, so 20
        // by 10 becomes 18 by 8.
        var moved = new VL2.Polygon(LinesSegmentator.GetLines(zone, MathF.Sqrt(2)));
        Assert.True(moved.GetBound(out var center, out var size));
        Assert.Equal((new Vector2(10, 5), new Vector2(18, 8)), (center, size));
    }

    [Fact]
    public void LinesAreEqualInBothDirectionsAndWithinTolerance()
    {
        Vector2 a = new(0, 0), b = new(5, 0), nearB = new(5.09f, 0);
        // The cell, given first, isn't compared. The ends are swapped and 0.09 apart, which is
        // within the tolerance; 0.2 is not.
        Assert.Equal(new Line(a, a, b), new Line(b, nearB, a));
        Assert.NotEqual(new Line(a, a, b), new Line(a, a, new(5.2f, 0)));
    }

    [Fact]
    public void LineTouchingBothEndsContinuesChainAtItsEnd()
    {
        Vector2 start = new(0, 0), end = new(5, 0), cell = new(1, 1);
        List<Line> lines = [new(cell, new(8, 8), new(9, 9)), new(cell, start, end)];
        var chain = new Line(default, start, end);
        // The line touches the chain at both ends but is joined at the chain's end, so the chain
        // goes on to start. The line found is taken out of the list, which is why the second call
        // fails.
        Assert.True(LinesSegmentator.FindNextLine(chain, lines, out var result, out var from, out var direction));
        Assert.Equal((start, cell, true), (result, from, direction));
        Assert.False(LinesSegmentator.FindNextLine(chain, lines, out _, out _, out _));
        Assert.Single(lines);
    }
}
