namespace Stage.Sounds;

/// <summary>
/// Reverb for music and for effects with <see cref="Recipe.echoes"/>. Sound bounces between walls, quieter and duller each time, until it has faded.
/// </summary>
internal sealed class Room
{
    private const float Loudness = 0.12f;

    // Delays in samples, different for each ear. They are chosen so that no white key of a piano resonates.
    private readonly Wall[] left = [new(2678), new(2301), new(1981), new(1704), new(1573), new(1328)];
    private readonly Wall[] right = [new(2660), new(2569), new(2243), new(1752), new(1544), new(1412)];

    // Allpass filters that split each echo into many. Otherwise single echoes of a drum would be heard.
    private readonly Corner[] leftCorners = [new(241), new(83)];
    private readonly Corner[] rightCorners = [new(263), new(89)];

    /// <summary>Adds the reverb to the output.</summary>
    /// <param name="share">The share of the input that is sent to the reverb.</param>
    public void Fill(ReadOnlySpan<float> heard, Span<float> output, float share = 1)
    {
        for (var i = 0; i < heard.Length; i += 2)
        {
            var middle = (heard[i] + heard[i + 1]) / 2 * share;
            output[i] += Reflect(left, leftCorners, middle);
            output[i + 1] += Reflect(right, rightCorners, middle);
        }
    }

    private static float Reflect(Wall[] walls, Corner[] corners, float value)
    {
        var sum = 0f;
        foreach (var wall in walls) sum = wall.Reflect(value) - sum;
        foreach (var corner in corners) sum = corner.Scatter(sum);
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
            if (++place == way.Length) place = 0;
            return back;
        }
    }

    /// <summary>An allpass filter, which delays frequencies differently without changing their loudness.</summary>
    private sealed class Corner(int distance)
    {
        private const float Roughness = 0.6f;

        private readonly float[] way = new float[distance];
        private int place;

        public float Scatter(float value)
        {
            var back = way[place];
            var into = value + back * Roughness;
            way[place] = into;
            if (++place == way.Length) place = 0;
            return back - into * Roughness;
        }
    }
}
