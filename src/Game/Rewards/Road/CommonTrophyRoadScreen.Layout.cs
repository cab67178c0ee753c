using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Rewards;

public sealed partial class CommonTrophyRoadScreen
{
    private const float Width = 1100, RewardSize = 92, NarrowScreen = 1000;

    protected override void BuildLayout(Ui ui) => ui.Popup(Width,
        ui.Row(
            new BackButtonComponent(),
            ui.Text(title, TextRole.Heading).Grow().Align(Align.Center),
            ui.Button("Season|TakeAll", default, Tag.Tag2).Align(Align.Center),
            ui.Image("icon/star"),
            ui.Text(default, TextRole.Number, Tag.Tag1).Align(Align.Center)),
        new RoadComponent(WindowSystem.screen.width < NarrowScreen ? RoadComponent.UsualReward : RewardSize),
        new RoadOfferComponent());
}
