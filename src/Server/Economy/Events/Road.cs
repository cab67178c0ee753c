using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Steps to which points lead, each with something for everybody and something for those who have the pass.</summary>
public sealed class Road
{
    [NeverNone] public required Step[] steps;

    /// <summary>How many points bring each bonus behind the last step. 0 if the road ends there.</summary>
    [Limits(0, 1_000_000)] public int bonusPoints;
    public Reward bonus = [];

    /// <summary>What the pass gives beside the bonus.</summary>
    public Reward passBonus = [];

    public sealed class Step
    {
        /// <summary>How many points lead there from the beginning of the road.</summary>
        public required int points;
        public Reward free = [];
        public Reward pass = [];

        /// <summary>What comes in place of these rewards for whoever has them since the last time.</summary>
        public Reward again = [], passAgain = [];

        /// <summary>What one side brings, and what comes in place of it.</summary>
        internal (Reward first, Reward again) GetSide(bool withPass) => withPass ? (pass, passAgain) : (free, again);
    }
}
