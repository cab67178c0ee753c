namespace Stage.Sounds;

/// <summary>
/// The hall in which music is played. Its walls give back what they hear, softer and duller each time, until it has died away.
/// </summary>
internal sealed class Room
{
    private const float Loudness = 0.12f;

    // Distances in samples, other ones for each ear. With these no note of our scale swells or is swallowed.
    private readonly Wall[] left = [new(2678), new(2301), new(1981), new(1704), new(1573), new(1328)];
    private readonly Wall[] right = [new(2660), new(2569), new(2243), new(1752), new(1544), new(1412)];

    /// <summary>Adds what comes back from the walls.</summary>
    public void Fill(Span<float> heard)
    {
        for (var i = 0; i < heard.Length; i += 2)
        {
            var middle = (heard[i] + heard[i + 1]) / 2;
            heard[i] += Reflect(left, middle);
            heard[i + 1] += Reflect(right, middle);
        }
    }

    private static float Reflect(Wall[] walls, float value)
    {
        var sum = 0f;
        foreach (var wall in walls) sum = wall.Reflect(value) - sum;
        return sum * Loudness;
    }

    private sealed class Wall(int distance)
    {
        private const float Hardness = 0.82f, Dullness = 0.35f;

        private readonly float[] way = new float[distance];
        private int place;
        private float dull;

        public float Reflect(float value)
        {
            var back = way[place];
            dull = float.Lerp(back, dull, Dullness);
            way[place] = value + dull * Hardness;
            place = (place + 1) % way.Length;
            return back;
        }
    }
}
