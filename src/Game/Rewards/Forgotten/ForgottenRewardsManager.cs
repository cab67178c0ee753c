using KX.Engine;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Shows rewards that the server has granted by itself, and offers unclaimed rewards after the start of the game.</summary>
public sealed class ForgottenRewardsManager()
    : ProfileObserver<ForgottenRewardsManager>(CallbackEventType.CargoesChanged, CallbackEventType.ChallengesChanged)
{
    /// <summary>
    /// The minimum number of unclaimed rewards for which <see cref="ForgottenRewardsScreen"/> opens. The player notices a single reward in the menu.
    /// </summary>
    private const int Many = 2;

    /// <summary>The last day on which unclaimed rewards were offered, in the player's stored data.</summary>
    private const string OfferedKey = "Rewards.OfferedOn";

    private bool wasOffered;

    /// <summary>Whether the reward roads of the season are loaded. The server sends them a little later than the profile.</summary>
    private static bool areRoadsKnown => TrophyRoadManager.instance.steps.Length > 0 && SeasonPassManager.instance.road.steps.Length > 0;

    /// <summary>
    /// Queues the announcement of granted rewards. Unclaimed rewards are offered only once a day, after the start of the game, and not in the first
    /// battles.
    /// </summary>
    protected override void Refresh()
    {
        if (profile.drops.Count > 0) PopupQueue.Add(PopupQueue.Urgency.Reward, ShowDrops);
        if (wasOffered || !areRoadsKnown) return;
        wasOffered = true;
        if (!profile.isBeginner) PopupQueue.Add(PopupQueue.Urgency.Reward, OfferForgotten);
    }

    private void OfferForgotten()
    {
        var today = WallClock.UtcNow.Ticks / TimeSpan.TicksPerDay;
        if (profile.binDataRaw.Get(OfferedKey) == today || ForgottenRewards.FindAll().Sum(place => place.rewards.Length) < Many) return;
        if (WindowSystem.Show<ForgottenRewardsScreen>() == null) return;
        profile.binDataRaw.Set(OfferedKey, today); // players who close the window know where their rewards are
    }

    private void ShowDrops()
    {
        DropItemResponseTO[] drops = [.. profile.drops];
        profile.drops.Clear();
        NetworkManager.ConfirmNews(drops);
        ChestsManager.OpenChestCustom(drops);
    }
}
