using KX;
using VL2;
using VL2.Database;

namespace Game.Tests.MapEditor;

/// <summary>Mud, tall grass and hideouts cover exactly what was drawn, as the broad line has shown while drawing.</summary>
public sealed class DrawnGroundTests : IDisposable
{
    /// <summary>Half the width of the line, and how far the ground may deviate from it.</summary>
    private const float HalfWidth = 75, Tolerance = 25;

    private static readonly Vector2 middle = new(-480, 0);

    private readonly OpenEditor open = new();

    private static MapData map => OpenEditor.screen.edited.state.map;

    public void Dispose() => open.Dispose();

    [Theory]
    [InlineData("Mud", "straight")]
    [InlineData("Hideout", "half a ring")]
    [InlineData("Tall grass", "corner")]
    [InlineData("Mud", "wave")]
    [InlineData("Mud", "to and fro")]
    public void DrawnAreaMatchesTheLine(string what, string line)
    {
        var stroke = FindStroke(line);
        var areas = Draw(what, stroke);
        foreach (var (position, covers) in Look(areas))
        {
            var distance = stroke.Zip(stroke.Skip(1), (from, to) => GetDistance(position, from, to)).Min();
            if (distance < HalfWidth - Tolerance) Assert.True(covers == 1, $"{position} lies in {covers} areas");
            if (distance > HalfWidth + Tolerance) Assert.True(covers == 0, $"{position} lies in {covers} areas");
        }
    }

    /// <summary>Several overlapping areas would each slow down armies.</summary>
    [Theory]
    [InlineData("ring")]
    [InlineData("scribble")]
    public void OverlappingLinesFormOneArea(string line)
    {
        var area = Assert.Single(Draw("Mud", FindStroke(line)));
        Assert.All(Look([area]), seen => Assert.True(seen.covers == 1 || Vector2.Distance(seen.position, middle) > 150));
        Assert.All(Look([area]), seen => Assert.True(seen.covers == 0 || Vector2.Distance(seen.position, middle) < 330));
    }

    private static Vector2[] FindStroke(string line) => [.. Enumerable.Range(0, 81).Select(i => i / 80f).Select(part => middle + line switch
    {
        "straight" => new(-300 + 600 * part, 0),
        "half a ring" => Turn(part / 2) * 200,
        "corner" => part < 0.3f ? new(-200, 250 - 800 * part) : new(-200 + 600 * (part - 0.3f), 10),
        "wave" => new(-300 + 600 * part, 120 * MathF.Sin(part * 2 * MathF.PI)),
        "to and fro" => new(-300 + 600 * (1 - MathF.Abs(1 - 2 * part)), 0),
        "ring" => Turn(part) * 200,
        _ => new Vector2((int)(part * 80) % 2 == 0 ? -200 : 200, -200 + 400 * part),
    })];

    private static Vector2 Turn(float part) => new(MathF.Cos(2 * MathF.PI * part), MathF.Sin(2 * MathF.PI * part));

    private Vector2[][] Draw(string what, Vector2[] stroke)
    {
        var (zones, grass) = (map.zones.list.Count, map.environment.grass.Length);
        open.driver.Click("icon/arrow");
        open.driver.Click("icon/arrow");
        open.driver.Click(what);
        open.Draw(stroke);
        return [.. map.zones.list.Skip(zones).Select(zone => zone.points).Concat(map.environment.grass.Skip(grass))
            .Where(area => area.Average(corner => corner.x) < 0)]; // the rest are their copies
    }

    private static IEnumerable<(Vector2 position, int covers)> Look(Vector2[][] areas)
        => from x in Enumerable.Range(0, 30)
           from y in Enumerable.Range(0, 30)
           let place = middle + new Vector2(30.3f * (x - 15), 30.3f * (y - 15))
           select (place, areas.Count(area => Polygon.Contains(area, place)));

    private static float GetDistance(Vector2 position, Vector2 from, Vector2 to)
    {
        var delta = to - from;
        return Vector2.Distance(position, from + delta * float.Clamp(Vector2.Dot(position - from, delta) / MathF.Max(1, delta.sqrMagnitude), 0, 1));
    }
}
