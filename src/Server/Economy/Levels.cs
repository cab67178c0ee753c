namespace Server.Economy;

/// <summary>What each new level of the player brings. How much experience a level takes is a formula that the game knows too.</summary>
public sealed class Levels
{
    /// <summary>For levels 1, 2, 3 and so on, and then from the beginning.</summary>
    [NeverNone] public required Reward[] rewards;

    public Reward GetReward(int level) => rewards[(level - 1) % rewards.Length];
}
