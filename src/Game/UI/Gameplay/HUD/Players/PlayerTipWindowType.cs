using Stage.Windows;
using VL2.Gameplay;

namespace VL2.UI.Gameplay.HUD;

/// <summary>Explains the part of a player in the players bar.</summary>
public sealed class PlayerTipWindowType : TipWindow
{
    private Player player = null!;

    public void OnParametersPass(Player player) => this.player = player;

    protected override void BuildLayout(Ui ui) => ui.Root(new PlayerStatsInfoComponent(player));
}
