using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class MapListScreen
{
    private const float CardWidth = 280, RemarkWidth = 125, FriendsWidth = 235;

    private readonly PlayerCountFilterComponent playerCount = new();

    private ButtonComponent toReplays = null!;

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("MainMenu|FreePlay", new OfflineHeroChoiceComponent(pictures), ui.Cards(CardWidth, () => new MapCard()).Grow())
            .Back(new BackButtonComponent())
            .Corner(ui.Text("Sofa|Possible", TextRole.Strong).Width(FriendsWidth).Align(Align.Center))
            .Corner(ui.Text("MainMenu|ForFun", TextRole.Strong).Width(RemarkWidth).Align(Align.Center))
            .Corner(playerCount)
            .Corner(toReplays = ui.Sign("icon/replay", "Replay|Title"));
}
