using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Seasons;

public sealed partial class SeasonPassScreen
{
    private const float Width = 1000, RewardSize = 76, NarrowestOffer = 380;

    private readonly ListComponent content = new() { template = () => new RewardItemComponent(RewardSize), layout = new FlowLayout(Theme.smallGap) };
    private readonly PassOfferComponent single = new(), withLevels = new();

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), ui.Text("Resource|Pass", TextRole.Heading).Grow().Align(Align.Center)),
            ui.Text("Season|PassText"),
            content,
            ui.Columns(NarrowestOffer, single, withLevels));
        ui.Module(new BackgroundCloseable());
    }
}
