using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Menu;

/// <summary>
/// The unopened chests beside the hero, and the rewards that wait for the player's medals. A press opens the next chest, and takes all of these
/// rewards. Hovering or holding shows the possible contents.
/// </summary>
internal sealed class WaitingChestsComponent : ButtonComponent
{
    public const float Width = 92;

    private const float ChestHeight = 76, TipDelay = 0.5f;

    private ChestTip? tip;
    private float focusTime;

    public WaitingChestsComponent()
    {
        kind = ButtonKind.Bare;
        isGift = true;
        layout = LineLayout.Column(0);
        padding = 0;
        icon.Size(Width, ChestHeight);
        label.role = TextRole.Badge;
        SetCallback(Open);
        LongPress += ShowTip;
        this.Follow(Refresh, CallbackEventType.CargoesChanged, CallbackEventType.BinDataChanged);
    }

    /// <summary>The chest or reward that the next press brings; null if nothing waits.</summary>
    private static CargoTO? next => SocialUtils.player.cargoes.FirstOrDefault() ?? CampaignRewards.FindReady()?.GetReady().First();

    private bool isFocused => isPointedAt || isDown || (LastInputDevice.isSelecting && WindowInput.Selected == this);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        focusTime = isFocused ? focusTime + elapsed : 0;
        if (focusTime > TipDelay) ShowTip();
        else HideTip();
    }

    private void Open()
    {
        focusTime = float.NegativeInfinity; // no tip until the pointer has left
        if (SocialUtils.player.cargoes.Length > 0) ChestsManager.UseCargo(0, this);
        else CampaignRewards.FindReady()?.TakeAll(this);
    }

    private void ShowTip()
    {
        if (next is { } shown) // the player may just have opened the last chest
            tip ??= Tips.Show<ChestTip>(this, onParametersPass: tip => tip.OnParametersPass(GameResourcesManager.Get(shown)));
    }

    private void HideTip()
    {
        tip?.Hide();
        tip = null;
    }

    private void Refresh()
    {
        active = next != null;
        SetCount(SocialUtils.player.cargoes.Length + CampaignRewards.CountReady());
        if (next is not { } shown) return;
        SetIcon(GameResourcesManager.Get(shown).GetIcon(IconSize.Large));
        SetText((GiftType)shown.type == GiftType.Chest ? "MainMenu|OpenChest" : "Reveal|Take");
    }

    /// <summary>Plays a short animation to remind the player of the chests.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        motion.Hop();
    }
}

/// <summary>Shows the possible contents of a chest.</summary>
internal sealed class ChestTip : TipWindow
{
    private const float MaxWidth = 320;

    private GameResource chest = null!;

    public void OnParametersPass(GameResource chest) => this.chest = chest;

    protected override void BuildLayout(UiBuilder ui) => ui.Root(ui.Panel(new RewardTipComponent(chest, hasLinks: false).MaxWidth(MaxWidth)));
}
