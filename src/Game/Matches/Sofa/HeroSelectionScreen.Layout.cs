using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class HeroSelectionScreen
{
    private const float FaceSize = 150, LowFaceSize = 84;

    private HeroSheetComponent sheet = null!;
    private TextComponent[] names = [];
    private ButtonComponent ready = null!;

    protected override void BuildLayout(Ui ui)
    {
        sheet = new HeroSheetComponent(WindowSystem.isLow ? LowFaceSize : FaceSize, people, hero => people[0].hero = hero);
        names = [.. people.Select(_ => new TextComponent { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true })];
        ready = ui.NextButton("Sofa|Ready");
        ui.Page("Sofa|Choose", ui.Panel(
            ui.Scroll(sheet.Align(Align.Center, Align.Center).Margin(Theme.gap)),
            ui.Row([.. names.Select(name => name.Grow())]),
            ready.Align(Align.Center))).Back(new BackButtonComponent());
    }
}
