using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>Reminds players that they own an event's pass, and shows the bonuses that it gives until the event ends.</summary>
internal static class OwnedEventPassReminder
{
    /// <returns>Null if the player has no pass, or the event isn't active.</returns>
    public static RoadOffer? Describe(CurrentEvent current)
        => current is not { progress.hasPass: true, phase: ChallengePhase.Active } ? null : new("Event|Pass", [], 0, [], _ => { })
        {
            isOwned = true,
            sign = "icon/check",
            words = "Event|HasPass",
            morePoints = current.rules.bonusPointsOnWinPass,
            moreTokens = current.rules.passBuyTokens,
        };
}
