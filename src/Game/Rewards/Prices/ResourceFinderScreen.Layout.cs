using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

public sealed partial class ResourceFinderScreen
{
    private const float Width = 620;

    private readonly TextComponent header = new() { role = TextRole.Heading };
    private readonly ListComponent parts = new()
    {
        template = () => new PricePartComponent(), layout = new LineLayout(false, Theme.gap, Align.Center),
    };
    private readonly ListComponent sources = new() { template = () => new ResourceSourceComponent(), layout = new LineLayout(true, Theme.gap) };
    private ButtonComponent goOn = null!;

    protected override void BuildLayout(Ui ui)
    {
        goOn = ui.NextButton("Finder|GoOn");
        ui.Popup(Width, header, parts, sources.Margin((0, Theme.smallGap)), goOn);
        ui.Module(new Stage.Windows.Modules.BackgroundCloseable());
    }
}
