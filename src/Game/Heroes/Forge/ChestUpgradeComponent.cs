/*
 * Takes one chest through the forge: the player leaves it while the forge is idle, waits or pays
 * while it is building, and opens the better one when it is ready. Refresh derives the look and
 * the press action from the forge's state. The component doesn't call it itself, so its owner has
 * to after each change.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>A shelf in the forge for one simple chest, which turns into a better one after some time.</summary>
internal sealed class ChestUpgradeComponent : ButtonComponent
{
    private const float PictureSize = 56;

    public ChestUpgradeComponent()
    {
        layout = LineLayout.Row(Theme.smallGap, Align.Center);
        maxLabelLines = 2;
        label.role = TextRole.Badge;
        icon.Size(PictureSize, PictureSize);
    }

    private static ForgeTO rules => ServerTables.instance.forge.data;

    private static LocalProfile player => SocialUtils.player;

    public void Refresh()
    {
        var state = player.forge.chestState;
        // The first matching chest, or -1 if there is none: matches at 2 and 5 give 2. Leave sends
        // this index, so it is valid only as long as the cargoes keep their order.
        var left = Array.FindIndex(player.cargoes, chest => chest.type == (int)GiftType.Chest && CraftManager.GetGiftId(chest) == rules.chestTaken);
        var shown = ChestsManager.GetItem(state == ProfileForgeState.Idle ? rules.chestTaken : rules.chestGiven);
        active = shown != null;
        if (shown == null) return;
        SetIcon(shown.iconResource);
        kind = state == ProfileForgeState.Ready ? ButtonKind.Next : ButtonKind.Quiet;
        // A missing chest matters only in the idle state; later the button stays enabled for
        // waiting or opening.
        SetEnabledState(state != ProfileForgeState.Idle || left >= 0);
        if (state == ProfileForgeState.Idle) SetText(left >= 0 ? "Smith|Leave" : "Smith|NoChest");
        else SetText(state == ProfileForgeState.Ready ? "Reveal|Open" : "Smith|Mending");
        SetCallback(state switch
        {
            ProfileForgeState.Idle => () => Leave(left),
            ProfileForgeState.Building => Wait,
            _ => Open,
        });
    }

    private void Leave(int index) => new Claim<ModelTO>(this) { request = callback => NetworkManager.StartChest(index, callback) }.Start();

    /// <summary>
    /// Passes the remaining time as a function, so that the screen can read it anew while it counts
    /// down.
    /// </summary>
    private void Wait() => WaitScreen.Open(new(GiftKinds.Make(GiftType.Chest, rules.chestGiven, 1), () => player.forge.chestSecondsLeft, Skip));

    private static void Skip(CostButtonComponent button, Action<bool> onEnd)
        => new Purchase<DropItemResponseTO>(button) { request = NetworkManager.OpenExtraChest, drops = chest => [chest] }.Start(onEnd);

    private void Open() => new Claim<DropItemResponseTO>(this) { request = NetworkManager.OpenChest, drops = chest => [chest] }.Start();
}
