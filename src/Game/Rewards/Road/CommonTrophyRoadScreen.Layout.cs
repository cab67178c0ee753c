using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Rewards;

public sealed partial class CommonTrophyRoadScreen
{
    private const float Width = 1100, RewardSize = 92, NarrowScreen = 1000;

    private TextComponent points = null!;
    private ButtonComponent takeAll = null!;

    protected override void BuildLayout(Ui ui) => ui.Popup(Width,
        ui.Row(
            new BackButtonComponent(),
            ui.Text(title, TextRole.Heading).Grow().Align(Align.Center),
            takeAll = ui.Button("Season|TakeAll").Align(Align.Center),
            ui.Image("icon/star"),
            points = ui.Text(default, TextRole.Number).Align(Align.Center)),
        new RoadComponent(WindowSystem.screen.width < NarrowScreen ? RoadComponent.UsualReward : RewardSize),
        new RoadOfferComponent());
}
