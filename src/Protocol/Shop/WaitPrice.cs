namespace VL2.ServerApi;

/// <summary>
/// For what comes by itself after some time, but can be had at once. The game shows the price by which the server sells: it falls as the time passes.
/// </summary>
public static class WaitPrice
{
    /// <summary>Whole gems, and nothing for what is there already.</summary>
    public static int GetGems(double secondsLeft, int hoursPerGem) => (int)Math.Ceiling(Math.Max(0, secondsLeft) / (hoursPerGem * 3600));
}
