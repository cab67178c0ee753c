using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.People;

public sealed partial class NeighbourScreen
{
    private const float NarrowestColumn = 350, FaceSize = 120, LeastFigure = 200, CardsHeight = 420, SheetOverlap = 12;

    private readonly Countryside village = new();
    private readonly ProfileAvatarComponent face = new();
    private readonly TextComponent userName = new() { role = TextRole.Title, maxLines = 2, bestFit = true };
    private readonly TextComponent saying = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly TextComponent strength = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly FriendActionsComponent actions = new() { canBeNext = true };
    private readonly HomeHoursComponent hours = new();
    private readonly ListComponent rules = new() { layout = new LineLayout(true, Theme.smallGap), template = () => new HouseRuleComponent() };
    private readonly HeroViewComponent figure = new() { applyGrayscale = false };
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly ListComponent cards = new() { layout = new CardsLayout(Theme.gap), template = () => new CardItemComponent() };

    protected override void BuildLayout(Ui ui)
    {
        var words = ui.Column(userName, saying, strength);
        words.layout = new LineLayout(true, 0);
        var leader = new Group { layout = new LineLayout(true, -SheetOverlap) }; // the leader stands behind the sheet
        leader.Add(figure.MinHeight(LeastFigure).Grow());
        leader.Add(ui.Panel(title, character));
        ui.Page("Neighbour|Title", ui.Columns(NarrowestColumn,
            ui.Column(ui.Panel(ui.Row(face.Size(FaceSize, FaceSize).Align(Align.Center), words.Grow().Align(Align.Center)), actions),
                ui.Panel(ui.Text("Neighbour|Rules", TextRole.Heading), rules)),
            ui.Column(leader.Grow(), hours),
            ui.Panel(PanelKind.Wood, ui.Text("Neighbour|Cards", TextRole.Heading), cards.MinHeight(CardsHeight).Grow())))
            .Land(village).Back(new BackButtonComponent());
    }
}
