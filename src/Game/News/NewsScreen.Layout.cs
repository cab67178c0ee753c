using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Components;

namespace VL2.News;

public sealed partial class NewsScreen
{
    private const float NarrowestColumn = 440;

    private readonly NewsComponent general = new("News|Game"), community = new("News|Server");
    private readonly NewsItemComponent content = new();
    private PanelComponent none = null!;

    protected override void BuildLayout(Ui ui)
    {
        none = new EmptyPageComponent("waiting/soup", "News|None");
        ui.Page("News|Title", ui.Column(
            ui.Stack(ui.Columns(NarrowestColumn, content, ui.Column(community, general)), none),
            new SocialsComponent())).Back(new BackButtonComponent());
    }
}
