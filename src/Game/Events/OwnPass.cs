using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events;

/// <summary>Reminds players of the pass that they have bought for an event, and of its permanent benefits.</summary>
internal static class OwnPass
{
    /// <returns>Null if the player has no pass, or the event is over.</returns>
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
