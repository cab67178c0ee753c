using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Heroes;
using VL2.Menu;

namespace VL2.Matches;

public sealed partial class MapListScreen
{
    private const float CardWidth = 280;

    protected override void BuildLayout(Ui ui)
        => ui.Page("Start|Title", ui.Stack(
                new HeroChoiceComponent().Margin((0, 0, PlayComponent.Width + Theme.gap, 0)),
                new PlayComponent().Align(Align.End, Align.Stretch)),
            ui.Cards(CardWidth, () => new MapCard())).Sign(new Countryside())
            .Corner(new ProfileButtonComponent()).Corner(ui.Button("Start|Gallery", default, Tag.Tag2)).Corner(ui.Button(default, "icon/replay", Tag.Tag4))
            .Corner(ui.Button(default, "icon/gear", Tag.Tag1)).Corner(ui.Button(default, "icon/close", Tag.Tag3));
}
