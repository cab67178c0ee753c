using System.Collections;
using Stage.Windows;
using VL2.Accounts;
using VL2.Managers;
using VL2.Menu;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Rewards;

/// <summary>
/// Sees to it that nothing is lost that players have earned: what has come by itself is shown to them, and chests that they have left lying
/// are offered when they come back.
/// </summary>
public sealed class ForgottenRewardsManager : BaseManager<ForgottenRewardsManager>
{
    /// <summary>A single chest is seen well enough in the menu.</summary>
    private const int Many = 2;

    private bool shownInThisSession;

    private readonly LocalProfile profile = SocialUtils.player;

    /// <summary>It runs again when the server has been away.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        profile.RemoveCallback(CargoesChanged, OnCargoesChanged);
        profile.AddCallback(CargoesChanged, OnCargoesChanged);
        OnCargoesChanged(profile);
        if (!shownInThisSession) PopupQueue.Add(PopupQueue.Urgency.Invitation, ShowForgottenRewards);
        shownInThisSession = true;
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy()
    {
        profile.RemoveCallback(CargoesChanged, OnCargoesChanged);
        base.OnDestroy();
    }

    private void ShowForgottenRewards()
    {
        if (profile.cargoes.Length >= Many) WindowSystem.Show<ForgottenRewardsScreen>();
    }

    /// <summary>A new level tells of its heroes itself, and comes first.</summary>
    private void OnCargoesChanged(UserProfile _)
    {
        if (profile.drops.Count > 0) PopupQueue.Add(PopupQueue.Urgency.News, ShowDrops);
    }

    private void ShowDrops()
    {
        DropItemResponseTO[] drops = [.. profile.drops];
        profile.drops.Clear();
        ChestsManager.OpenChestCustom(drops);
    }
}
