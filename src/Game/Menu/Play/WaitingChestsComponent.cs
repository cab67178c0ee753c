using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Menu;

/// <summary>The chests that wait beside the hero. A press opens the next of them.</summary>
internal sealed class WaitingChestsComponent : ButtonComponent
{
    public const float Width = 92;

    private const float ChestHeight = 76;

    public WaitingChestsComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(true, 0), 0);
        icon.Size(Width, ChestHeight);
        label.role = TextRole.Badge;
        SetText("MainMenu|OpenChest");
        SetCallback(() => ChestsManager.UseCargo(0, this));
        this.Follow(Refresh, CallbackEventType.CargoesChanged);
    }

    private void Refresh()
    {
        var chests = SocialUtils.player.cargoes;
        active = chests.Length > 0;
        SetCount(chests.Length);
        if (active) SetIcon(GameResourcesManager.Get(chests[0]).GetIcon(IconSize.Large));
    }

    /// <summary>Whoever comes back is reminded of them.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        motion.Hop();
    }
}
