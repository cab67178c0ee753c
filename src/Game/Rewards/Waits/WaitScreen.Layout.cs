using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Rewards;

public sealed partial class WaitScreen
{
    private const float Width = 560, PictureSize = 130;

    private readonly RewardItemComponent thing = new(hasCaption: true);
    private readonly ImageComponent picture = new();
    private readonly CountdownComponent time = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly CostButtonComponent skip = new();
    private ButtonComponent stay = null!;

    protected override void BuildLayout(Ui ui)
    {
        stay = ui.NextButton("Wait|Stay");
        ui.Popup(Width, thing.Align(Align.Center), picture.Size(PictureSize, PictureSize).Align(Align.Center), time, ui.Centered(skip, stay));
        ui.Module(new BackgroundCloseable());
    }
}
