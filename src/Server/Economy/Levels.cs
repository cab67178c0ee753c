namespace Server.Economy;

/// <summary>The rewards for each new level of the player. How much experience a level takes is a formula that clients know, too.</summary>
public sealed class Levels
{
    /// <summary>The rewards for levels 1, 2, 3 and so on. After the last one they are repeated.</summary>
    [NeverNone] public required Reward[] rewards;

    /// <summary>An additional reward for each repetition, since later levels take longer.</summary>
    public required Reward more;

    public Reward GetReward(int level)
    {
        var (rounds, place) = Math.DivRem(level - 1, rewards.Length);
        return [.. rewards[place], .. Enumerable.Repeat(more, rounds).SelectMany(some => some)];
    }
}
