using KX;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>Spreads things over the land: irregular, yet nowhere crowded, and the same every time.</summary>
internal static class Scatter
{
    /// <summary>More than any screen shows.</summary>
    public static readonly Rect land = new(-900, -540, 1800, 1080);

    public static IEnumerable<Vector2> Over(float spacing, int seed)
    {
        var random = new Random(seed);
        for (var y = land.yMin; y < land.yMax; y += spacing)
            for (var x = land.xMin; x < land.xMax; x += spacing)
                yield return new(x + random.NextSingle() * spacing, y + random.NextSingle() * spacing);
    }
}
