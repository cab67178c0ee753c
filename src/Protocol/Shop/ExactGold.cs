namespace VL2.ServerApi;

/// <summary>Exactly as much gold as somebody lacks. The game shows the price by which the server sells.</summary>
public static class ExactGold
{
    /// <summary>Whole gems, and at least one.</summary>
    // A float would make some amounts a gem dearer.
    public static int GetGems(int gold, float gemsPerGold) => (int)decimal.Ceiling(gold * (decimal)gemsPerGold);
}
