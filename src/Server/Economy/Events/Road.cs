using VL2.Database.Values;

namespace Server.Economy;

/// <summary>A road whose steps are reached by points. Each has a reward for all players, and one for those with the pass.</summary>
public sealed class Road
{
    [NeverNone] public required Step[] steps;

    /// <summary>How many points it takes to get each bonus after the last step. 0 if the road ends there.</summary>
    [Limits(0, 1_000_000)] public int bonusPoints;
    public Reward bonus = [];

    /// <summary>What players with the pass get in addition to the bonus.</summary>
    public Reward passBonus = [];

    public sealed class Step
    {
        /// <summary>How many points it takes from the beginning of the road to this step.</summary>
        public required int points;
        public Reward free = [];
        public Reward pass = [];

        /// <summary>
        /// The rewards that replace <see cref="free"/> and <see cref="pass"/> for players who can't use all of these any more, for example after an
        /// earlier run of the event.
        /// </summary>
        public Reward again = [], passAgain = [];

        /// <summary>The free reward or that of the pass, and the reward that replaces it for players who can't use all of it any more.</summary>
        internal (Reward first, Reward again) GetSide(bool withPass) => withPass ? (pass, passAgain) : (free, again);
    }
}
