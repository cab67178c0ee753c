using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

public sealed partial class ResourceFinderScreen
{
    private const float Width = 620, WidthWithStall = 1060, LeastColumn = 420;

    private readonly TextComponent header = new() { role = TextRole.Heading };
    private readonly ListComponent parts = new() { template = () => new PricePartComponent(), layout = LineLayout.Row(Theme.gap, Align.Center) };
    private readonly ListComponent free = MakeList(), sold = MakeList();
    private readonly Group ways = new() { layout = new GridLayout(LeastColumn, 2 * Theme.panelPadding, 2) },
        stall = new() { layout = LineLayout.Column(Theme.gap) };
    private readonly TextComponent stallTitle = new() { role = TextRole.Strong };
    private PopupComponent popup = null!;
    private ButtonComponent goOn = null!;

    protected override void BuildLayout(Ui ui)
    {
        goOn = ui.NextButton("Finder|GoOn");
        stall.Add(stallTitle);
        stall.Add(sold);
        ways.Add(free);
        ways.Add(stall);
        popup = ui.Popup(Width, header, parts.Align(Align.Center), ways.Margin((0, Theme.smallGap)), goOn);
        ui.Module(new Stage.Windows.Modules.BackgroundCloseable());
    }

    private static ListComponent MakeList() => new() { template = () => new ResourceSourceComponent(), layout = LineLayout.Column(Theme.gap) };
}
