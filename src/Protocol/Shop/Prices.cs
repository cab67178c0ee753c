namespace VL2.ServerApi;

/// <summary>Exactly as much gold as somebody lacks. The game shows the price by which the server sells.</summary>
public static class ExactGold
{
    /// <summary>The amounts from which another rate counts.</summary>
    private static readonly int[] steps = [0, 10_000, 100_000];

    /// <summary>Whole gems: at least one, or none where no gold is sold by the piece. An amount never costs more than a larger one.</summary>
    /// <param name="rates">What a piece costs, the smallest amounts first.</param>
    // A float would make some amounts a gem dearer.
    public static int GetGems(int gold, float[] rates)
        => (int)decimal.Min(int.MaxValue, decimal.Ceiling(steps.Zip(rates, (from, rate) => int.Max(gold, from) * (decimal)rate).Min()));
}

/// <summary>The price of things that become dearer with each one that is bought. The game shows the price by which the server sells.</summary>
public static class RisingPrice
{
    /// <summary>What the next one costs, if the second costs twice as much as the first and so on.</summary>
    public static int Next(int first, int bought) => int.CreateSaturating(first * (bought + 1L));

    /// <param name="next">What a single one costs now.</param>
    /// <param name="rise">How much more each one costs than the one before.</param>
    public static int Sum(int next, int rise, int count) => int.CreateSaturating(next * (double)count + rise * (count * (count - 1.0) / 2));
}

/// <summary>
/// The price of having at once what comes by itself after some time. The game shows the price by which the server sells: it falls as the time passes.
/// </summary>
public static class WaitPrice
{
    /// <summary>Whole gems, and nothing for what is there already.</summary>
    public static int GetGems(double secondsLeft, int hoursPerGem) => (int)Math.Ceiling(Math.Max(0, secondsLeft) / (hoursPerGem * 3600.0));
}
