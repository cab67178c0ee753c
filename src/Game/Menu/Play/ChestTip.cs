using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Menu;

/// <summary>Tells what a chest can hold, as long as the player looks at it.</summary>
internal sealed class ChestTip : TipWindow
{
    private const float MaxWidth = 320;

    private GameResource chest = null!;

    public void OnParametersPass(GameResource chest) => this.chest = chest;

    protected override void BuildLayout(Ui ui) => ui.Root(ui.Panel(new RewardTipComponent(chest).MaxWidth(MaxWidth)));
}
