using VL2.Database.Values;

namespace Server.Economy;

/// <summary>
/// A road whose steps are reached by points. Each step can have a reward for all players, and another one for players with the pass.
/// </summary>
public sealed class Road
{
    [NotEmpty] public required Step[] steps;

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
        /// The rewards that replace <see cref="free"/> and <see cref="pass"/> for players who can't use all of them any more, for example because
        /// they took part in an earlier run of the event.
        /// </summary>
        public Reward again = [], passAgain = [];

        /// <summary>The free reward or the one for the pass, together with its replacement.</summary>
        internal (Reward first, Reward again) GetSide(bool withPass) => withPass ? (pass, passAgain) : (free, again);
    }
}
