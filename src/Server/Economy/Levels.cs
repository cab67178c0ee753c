namespace Server.Economy;

/// <summary>What each new level of the player brings. How much experience a level takes is a formula that the game knows too.</summary>
public sealed class Levels
{
    /// <summary>What levels 1, 2, 3 and so on bring, and then from the beginning.</summary>
    [NeverNone] public required Reward[] rewards;

    /// <summary>What comes along for each time that the rewards have begun anew: later levels take longer.</summary>
    public required Reward more;

    public Reward GetReward(int level)
    {
        var (rounds, place) = Math.DivRem(level - 1, rewards.Length);
        return [.. rewards[place], .. Enumerable.Repeat(more, rounds).SelectMany(some => some)];
    }
}
