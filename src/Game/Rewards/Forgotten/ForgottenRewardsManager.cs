using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Sees to it that nothing is lost that players have earned: what has come by itself is shown to them, and what they have left lying is offered when
/// they come back.
/// </summary>
public sealed class ForgottenRewardsManager()
    : FollowingManager<ForgottenRewardsManager>(CallbackEventType.CargoesChanged, CallbackEventType.ChallengesChanged)
{
    /// <summary>The least number of rewards that are offered. A single one is seen well enough in the menu.</summary>
    private const int Many = 2;

    private bool wasOffered;

    /// <summary>The server tells of the season's roads a little later than of the player.</summary>
    private static bool areRoadsKnown => TrophyRoadManager.instance.steps.Length > 0 && SeasonPassManager.instance.road.steps.Length > 0;

    /// <summary>Shows what has come by itself, and offers once what was left. A new level tells of its heroes itself, and comes first.</summary>
    protected override void Refresh()
    {
        if (profile.drops.Count > 0) PopupQueue.Add(PopupQueue.Urgency.Reward, ShowDrops);
        if (wasOffered || !areRoadsKnown) return;
        wasOffered = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, OfferForgotten);
    }

    private static void OfferForgotten()
    {
        if (ForgottenRewards.FindAll().Sum(place => place.rewards.Length) >= Many) WindowSystem.Show<ForgottenRewardsScreen>();
    }

    private void ShowDrops()
    {
        DropItemResponseTO[] drops = [.. profile.drops];
        profile.drops.Clear();
        NetworkManager.ConfirmNews(drops);
        ChestsManager.OpenChestCustom(drops);
    }
}
