using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Shop.Boons;

public sealed partial class BoonScreen
{
    private const float Width = 760, FigureSize = 180, LowFigure = 110, RewardSize = 72;

    private readonly HeroFigure figure = new();
    private readonly TextComponent title = new() { role = TextRole.Heading }, text = new();
    private readonly CountdownComponent time = new() { role = TextRole.Strong };
    private readonly ListComponent days = new() { template = () => new RewardItemComponent(RewardSize), layout = new FlowLayout(Theme.smallGap) };
    private readonly BroughtComponent brought = new();
    private readonly CostButtonComponent take = new() { kind = ButtonKind.Next }, buy = new(), buySet = new();

    /// <summary>With two old prices they need a row each.</summary>
    private readonly Group buttons = new() { layout = new FlowLayout(Theme.smallGap) };

    protected override void BuildLayout(Ui ui)
    {
        var side = WindowSystem.isLow ? LowFigure : FigureSize;
        foreach (var button in (WindowObject[])[take, buy, buySet]) buttons.Add(button);
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), title.Grow().Align(Align.Stretch, Align.Center)),
            ui.Row(figure.Size(side, side).Align(Align.Center), ui.Column(text, time).Grow().Align(Align.Stretch, Align.Center)),
            days, brought, buttons);
        ui.Module(new BackgroundCloseable());
    }
}
