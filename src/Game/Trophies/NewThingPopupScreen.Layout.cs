using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Trophies;

public sealed partial class NewThingPopupScreen
{
    private const float SheetWidth = 560, LargestPicture = 260;

    private readonly ThingPicture picture = new();
    private readonly TextComponent caption = new() { role = TextRole.Heading, textAlign = TextAlign.Center },
        story = new() { role = TextRole.Story, textAlign = TextAlign.Center };
    private readonly ThingWayComponent way = new();
    private readonly ButtonComponent showButton = new();
    private ButtonComponent nextButton = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var title = ui.Text("Trophies|New", TextRole.Title);
        title.textAlign = TextAlign.Center;
        showButton.SetText("Trophies|Show");
        nextButton = ui.NextButton("Reveal|Take");
        ui.Root(ui.Column(title, picture.Grow().MaxHeight(LargestPicture), ui.Panel(caption, story, way).MaxWidth(SheetWidth).Align(Align.Center),
            ui.Centered(showButton, nextButton))
            .Margin(Theme.screenMargin));
    }
}
