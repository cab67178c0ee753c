namespace Stage.Sounds;

/// <summary>
/// Reverb for music and for effects with <see cref="SoundRecipe.echoes"/>. Sound bounces between walls, quieter and duller each time, until it has
/// faded.
/// </summary>
internal sealed class Room
{
    private const float Loudness = 0.12f;

    // Delays in samples, different for each ear. They are chosen so that no white key of a piano resonates.
    private readonly CombFilter[] left = [new(2678), new(2301), new(1981), new(1704), new(1573), new(1328)];
    private readonly CombFilter[] right = [new(2660), new(2569), new(2243), new(1752), new(1544), new(1412)];

    // Allpass filters that split each echo into many. Otherwise single echoes of a drum would be heard.
    private readonly AllpassFilter[] leftAllpass = [new(241), new(83)];
    private readonly AllpassFilter[] rightAllpass = [new(263), new(89)];

    /// <summary>Adds the reverb to the output.</summary>
    /// <param name="share">The share of the input that is sent to the reverb.</param>
    public void Fill(ReadOnlySpan<float> samples, Span<float> output, float share = 1)
    {
        for (var i = 0; i < samples.Length; i += 2)
        {
            var middle = (samples[i] + samples[i + 1]) / 2 * share;
            output[i] += Reflect(left, leftAllpass, middle);
            output[i + 1] += Reflect(right, rightAllpass, middle);
        }
    }

    private static float Reflect(CombFilter[] combFilters, AllpassFilter[] allpassFilters, float value)
    {
        var sum = 0f;
        foreach (var combFilter in combFilters) sum = combFilter.Next(value) - sum;
        foreach (var allpassFilter in allpassFilters) sum = allpassFilter.Next(sum);
        return sum * Loudness;
    }

    private sealed class CombFilter(int distance)
    {
        private const float Hardness = 0.82f, Dullness = 0.35f;

        private readonly float[] buffer = new float[distance];
        private int place;
        private float dull;

        public float Next(float value)
        {
            var back = buffer[place];
            dull = float.Lerp(back, dull, Dullness);
            buffer[place] = value + dull * Hardness;
            if (++place == buffer.Length) place = 0;
            return back;
        }
    }

    /// <summary>An allpass filter, which delays frequencies differently without changing their loudness.</summary>
    private sealed class AllpassFilter(int distance)
    {
        private const float Roughness = 0.6f;

        private readonly float[] buffer = new float[distance];
        private int place;

        public float Next(float value)
        {
            var back = buffer[place];
            var into = value + back * Roughness;
            buffer[place] = into;
            if (++place == buffer.Length) place = 0;
            return back - into * Roughness;
        }
    }
}
