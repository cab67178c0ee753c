using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Seasons;

public sealed partial class SeasonPassScreen
{
    private const float Width = 1000, RewardSize = 88, SmallReward = 64, NarrowestOffer = 380;

    private readonly ListComponent content = new() { template = MakeReward, layout = new FlowLayout(Theme.smallGap) };
    private readonly PassGiftsComponent gifts = new(SmallReward);
    private readonly RoadOfferComponent single = new(), withLevels = new(), withPremium = new(), next = new(), nextWithLevels = new();

    protected override void BuildLayout(Ui ui)
    {
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), ui.Text("Resource|Pass", TextRole.Heading).Grow().Align(Align.Center)),
            ui.Text("Season|PassText"),
            content,
            gifts,
            ui.Columns(NarrowestOffer, single, withLevels, withPremium, next, nextWithLevels));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>A low screen leaves the room to the prices.</summary>
    private static RewardItemComponent MakeReward()
        => WindowSystem.isLow ? new(SmallReward) : new(RewardSize, hasCaption: true);
}
