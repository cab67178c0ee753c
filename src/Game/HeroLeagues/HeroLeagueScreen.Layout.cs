using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Boards;
using VL2.Heroes;
using VL2.UI.Components;

namespace VL2.HeroLeagues;

public sealed partial class HeroLeagueScreen
{
    private const float NarrowestColumn = 400, LeastFigure = 130;

    private readonly ListComponent faces = new()
    {
        template = () => new LeagueFaceComponent(), layout = new GridLayout(LeagueFaceComponent.Width, Theme.smallGap),
    };
    private readonly HeroViewComponent figure = new();
    private readonly LeagueGoalComponent goal = new();
    private BoardComponent board = null!;
    private LoadingComponent loading = null!;

    protected override void BuildLayout(Ui ui)
    {
        board = new BoardComponent("icon/token", Visit);
        loading = new(ui.Panel(PanelKind.Wood, board.Grow()));
        var people = new Group { layout = new LineLayout(true, -12) }; // the figure stands behind the sheet
        people.Add(figure.MinHeight(LeastFigure).Grow());
        people.Add(ui.Panel(faces));
        BuildPage(ui, "HeroLeague|Title", ui.Columns(NarrowestColumn, ui.Column(ui.Panel(goal), people.Grow()), loading), hasFace: false,
            hasChoice: false);
    }

    /// <summary>Where the table has no room beside it, it comes sooner without the figure.</summary>
    protected override void ArrangeParts()
    {
        figure.active = size.x >= 2 * NarrowestColumn + Theme.gap + 2 * Theme.screenMargin;
        base.ArrangeParts();
    }
}
