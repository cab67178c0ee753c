/*
 * Draws all choices and ring phases from one shared random source, so adding or reordering calls
 * changes every later result for a seed.
 */
using KX;

namespace VL2.MapEditor.Generator;

/// <summary>Makes random choices, and creates irregular shapes.</summary>
internal sealed class RandomShapes(Random random)
{
    public int Choose(int count) => random.Next(count);

    public T Choose<T>(params T[] things) => things[random.Next(things.Length)];

    public float Between(float least, float most) => least + (most - least) * random.NextSingle();

    /// <summary>Returns an irregular ring.</summary>
    public Vector2[] Ring(Vector2 middle, Vector2 size)
    {
        var (first, second) = (Between(0, 6.3f), Between(0, 6.3f));
        // Step 16 completes the turn, so the last point repeats the first; DrawHills cuts it off.
        return [.. Enumerable.Range(0, 17).Select(i =>
        {
            var angle = i * MathF.PI / 8;
            // Whole multiples of the angle make the outline meet itself; reach stays within 0.8 to
            // 1.2.
            var reach = 1 + 0.13f * MathF.Sin(2 * angle + first) + 0.07f * MathF.Sin(3 * angle + second);
            return Vector2.Round(middle + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * size * reach);
        })];
    }
}
