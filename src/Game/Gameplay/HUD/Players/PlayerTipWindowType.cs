using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Explains the part of a player in the players bar.</summary>
public sealed class PlayerTipWindowType : TipWindow
{
    private Player player = null!;

    public void OnParametersPass(Player player) => this.player = player;

    protected override void BuildLayout(Ui ui) => ui.Root(new PlayerStatsInfoComponent(player));
}
