using Server.People;

namespace Server.Economy;

/// <summary>
/// Rewards for bringing friends to the server. They are only trophies, since players could invent friends with free guest accounts.
/// </summary>
public sealed class ReferralRewards
{
    /// <summary>How many battles a new player has to fight to count as a friend who stays.</summary>
    public required int battles;
    public required ReferralTrophy[] honours;

    public sealed class ReferralTrophy
    {
        /// <summary>How many friends have to stay to earn the trophy.</summary>
        public required int friends;
        public required Trophy trophy;
    }
}
