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
    private const float Width = 980, NarrowestColumn = 230, PosterHeight = 270, LowPoster = 206;

    private readonly ShotComponent poster = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { textAlign = TextAlign.Center };
    private readonly CountdownComponent time = new() { role = TextRole.Badge, maxLines = 1 };
    private readonly OfferContentComponent content = new();
    private readonly OfferStepsComponent steps = new();
    private readonly CostButtonComponent buy = new() { kind = ButtonKind.Next };
    private ButtonComponent no = null!;

    protected override void BuildLayout(Ui ui)
    {
        no = ui.Button("Offer|No");
        no.isWay = true;
        buy.MinWidth(Theme.buttonWidth);
        var words = new Group { layout = new LineLayout(true, WindowSystem.isLow ? Theme.smallGap : Theme.gap) };
        foreach (var part in new WindowObject[] { title, text, steps, content }) words.Add(part);
        ui.Popup(Width,
            ui.Columns(NarrowestColumn,
                ui.Stack(poster.MinHeight(WindowSystem.isLow ? LowPoster : PosterHeight), time.Align(Align.Start, Align.End).Margin(Theme.gap)),
                words.Align(Align.Stretch, Align.Center)),
            ui.Centered(no, buy));
        ui.Module(new BackgroundCloseable());
    }
}
