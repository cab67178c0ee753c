namespace VL2.Gameplay.Modules;

public static class WeighedListRandom
{
    /// <summary>
    /// An index chosen in proportion to its weight; a single one is chosen without drawing. All clients must come to
    /// the same index, so the order and the precision of the sums matter.
    /// </summary>
    public static int GetRandomIndexByWeight(float[] weights, IRandomModule randomModule)
    {
        if (weights.Length == 1) return 0;

        var sum = 0.0;
        foreach (var weight in weights) sum += weight;

        var lowerBound = (float)sum;
        var drawn = randomModule.GetFloat(0, lowerBound);
        for (var i = weights.Length - 1; i >= 0; i--)
        {
            lowerBound -= weights[i];
            if (drawn >= lowerBound) return i;
        }
        return 0;
    }
}
