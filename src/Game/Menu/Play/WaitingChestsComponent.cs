using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Menu;

/// <summary>The unopened chests beside the hero. Pressing them opens the next chest. Hovering or holding shows its possible contents.</summary>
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
        SetText("MainMenu|OpenChest");
        SetCallback(Open);
        LongPress += ShowTip;
        this.Follow(Refresh, CallbackEventType.CargoesChanged);
    }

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
        ChestsManager.UseCargo(0, this);
    }

    private void ShowTip()
    {
        if (SocialUtils.player.cargoes is [var next, ..]) // the player may just have opened the last chest
            tip ??= Tips.Show<ChestTip>(this, onParametersPass: tip => tip.OnParametersPass(GameResourcesManager.Get(next)));
    }

    private void HideTip()
    {
        tip?.Hide();
        tip = null;
    }

    private void Refresh()
    {
        var chests = SocialUtils.player.cargoes;
        active = chests.Length > 0;
        SetCount(chests.Length);
        if (active) SetIcon(GameResourcesManager.Get(chests[0]).GetIcon(IconSize.Large));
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
