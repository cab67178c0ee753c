namespace VL2.ServerApi;

/// <summary>The price of exactly the gold that a player lacks. Client and server both calculate it here.</summary>
public static class MissingGoldPrice
{
    /// <summary>The amounts of gold from which each rate applies.</summary>
    private static readonly int[] steps = [0, 10_000, 100_000];

    /// <summary>The price in whole gems; 0 if gold is only sold in packs. An amount never costs more than a larger one.</summary>
    /// <param name="rates">The price of one gold in gems: the first for small amounts, the others for larger ones.</param>
    // With float, rounding would make some amounts one gem more expensive.
    public static int GetGems(int gold, float[] rates)
        => (int)decimal.Min(int.MaxValue, decimal.Ceiling(steps.Zip(rates, (from, rate) => int.Max(gold, from) * (decimal)rate).Min()));
}

/// <summary>The price of things that become more expensive with each purchase. Game and server both calculate it here.</summary>
public static class RisingPrice
{
    /// <summary>
    /// Returns the price of the next piece, if the second piece costs twice as much as the first, the third three times as much, and so on.
    /// </summary>
    public static int Next(int first, int bought) => int.CreateSaturating(first * (bought + 1L));

    /// <param name="next">The price of the next piece.</param>
    /// <param name="rise">How much more each piece costs than the piece before.</param>
    public static int Sum(int next, int rise, int count) => int.CreateSaturating(next * (double)count + rise * (count * (count - 1.0) / 2));
}

/// <summary>The price to skip a waiting time. It falls as the time passes. Game and server both calculate it here.</summary>
public static class WaitPrice
{
    /// <summary>The price in whole gems; 0 if the time is over.</summary>
    public static int GetGems(double secondsLeft, int hoursPerGem) => (int)Math.Ceiling(Math.Max(0, secondsLeft) / (hoursPerGem * 3600.0));
}
