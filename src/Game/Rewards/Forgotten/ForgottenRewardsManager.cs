using System.Collections;
using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Sees to it that nothing is lost that players have earned: what has come by itself is shown to them, and chests that they have left lying
/// are offered when they come back.
/// </summary>
public sealed class ForgottenRewardsManager() : FollowingManager<ForgottenRewardsManager>(CallbackEventType.CargoesChanged)
{
    /// <summary>A single chest is seen well enough in the menu.</summary>
    private const int Many = 2;

    private bool shownInThisSession;

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (!shownInThisSession) PopupQueue.Add(PopupQueue.Urgency.Invitation, ShowForgottenRewards);
        shownInThisSession = true;
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>A new level tells of its heroes itself, and comes first.</summary>
    protected override void Refresh()
    {
        if (profile.drops.Count > 0) PopupQueue.Add(PopupQueue.Urgency.News, ShowDrops);
    }

    private void ShowForgottenRewards()
    {
        if (profile.cargoes.Length >= Many) WindowSystem.Show<ForgottenRewardsScreen>();
    }

    private void ShowDrops()
    {
        DropItemResponseTO[] drops = [.. profile.drops];
        profile.drops.Clear();
        ChestsManager.OpenChestCustom(drops);
    }
}
