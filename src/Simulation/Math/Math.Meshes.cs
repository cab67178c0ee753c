namespace VL2;

public static partial class Math
{
    /// <summary>
    /// The triangles of a grid of squares, as indices of their corners. Each square has four corners of its own, and the
    /// corners leave room for <paramref name="width"/> squares in a row, although there is one less.
    /// </summary>
    public static void GenerateTriangles(int width, int height, out int[] triangles)
    {
        triangles = new int[(width - 1) * (height - 1) * 6];
        var next = 0;
        for (var row = 0; row < height - 1; row++)
            for (var column = 0; column < width - 1; column++)
            {
                var v = 4 * (row * width + column);
                foreach (var corner in (ReadOnlySpan<int>)[0, 1, 2, 1, 3, 2]) triangles[next++] = v + corner;
            }
    }
}
