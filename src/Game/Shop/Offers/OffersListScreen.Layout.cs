using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Films;
using VL2.Rewards;

namespace VL2.Shop;

public sealed partial class OffersListScreen
{
    private const float Width = 980, NarrowestColumn = 230, PosterHeight = 270;

    private readonly ShotComponent poster = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { textAlign = TextAlign.Center };
    private readonly CountdownComponent time = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly OfferContentComponent content = new();
    private readonly OfferStepsComponent steps = new();
    private readonly CostButtonComponent buy = new() { kind = ButtonKind.Next };
    private ButtonComponent no = null!;

    protected override void BuildLayout(Ui ui)
    {
        no = ui.Button("Offer|No");
        no.isWay = true;
        buy.MinWidth(Theme.buttonWidth);
        ui.Popup(Width,
            ui.Columns(NarrowestColumn, poster.MinHeight(PosterHeight), ui.Column(title, text, steps, content, time)),
            ui.Centered(no, buy));
        ui.Module(new BackgroundCloseable());
    }
}
