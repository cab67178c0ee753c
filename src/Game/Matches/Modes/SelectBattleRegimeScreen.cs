using Stage.Windows;
using VL2.Events;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Matches;

/// <summary>Lets the player choose a match type.</summary>
public sealed class SelectBattleRegimeScreen : Container
{
    private BattleTypeSelection chosen;
    private Action<BattleTypeSelection> battleStatus = null!;

    /// <param name="chosen">The currently selected type.</param>
    /// <param name="battleStatus">Called with the new selection.</param>
    public void OnParametersPass(BattleTypeSelection chosen, Action<BattleTypeSelection> battleStatus)
        => (this.chosen, this.battleStatus) = (chosen, battleStatus);

    public override void OnInit()
    {
        base.OnInit();
        foreach (var feature in BattleModesManager.FindNew()) FeaturesManager.MarkAsKnown((FeatureId)feature.clientId);
        this.Follow(Refresh, CallbackEventType.RegimesChanged, CallbackEventType.FeaturesChanged, CallbackEventType.ChallengesChanged,
            CallbackEventType.FreeUsesChanged, CallbackEventType.HeroesChanged);
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Page("Regime|Title", new BattleModeGroupComponent()).Back(new BackButtonComponent());

    private void Refresh()
        => Get<BattleModeGroupComponent>()!.SetInfo([.. SocialUtils.player.regimes.group2, .. EventBattle.ListModes(),
            .. SocialUtils.player.regimes.group4], chosen, OnSelectMode);

    private void OnSelectMode(BattleModeItemTO item, WindowComponent tile)
    {
        var info = BattleModesManager.GetInfo(item.clientId, item.customId)!;
        if (BattleModesManager.FindLockedFeature(info, SocialUtils.player) is { } closed)
        {
            FeaturesManager.ShowLockedInfo(closed);
            return;
        }
        if (PlacementsManager.Find(info.placement) != null) PlacementsManager.Take(info.placement, tile);
        if (EventBattle.FindShown(item.customId) is { isOpen: false })
        {
            CustomEventScreen.Open(item.customId);
            return;
        }
        battleStatus(new(item.clientId, item.customId, info.openTargetWindow));
        Hide();
    }
}
