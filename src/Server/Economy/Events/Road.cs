namespace Server.Economy;

/// <summary>Steps to which points lead, each with something for everybody and something for who has the pass.</summary>
public sealed class Road
{
    [NeverNone] public required Step[] steps;

    /// <summary>Behind the last step, for each time so many points. 0 if the road ends there.</summary>
    public int bonusPoints;
    public Reward bonus = [];

    /// <summary>What the pass gives beside it.</summary>
    public Reward passBonus = [];

    public sealed class Step
    {
        /// <summary>From the beginning of the road.</summary>
        public required int points;
        public Reward free = [];
        public Reward pass = [];

        /// <summary>In place of these, for whoever has what they bring since the last time.</summary>
        public Reward again = [], passAgain = [];
    }
}
