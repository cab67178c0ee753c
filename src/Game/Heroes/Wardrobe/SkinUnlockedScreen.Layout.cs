/*
 * Arranges the announcement of a new look as a title, the stage with its words and a row of
 * buttons, over a light and a celebration without rays.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Heroes;

public sealed partial class SkinUnlockedScreen
{
    private const float SheetWidth = 560, LeastColumn = 300;

    private readonly SkinStageComponent stage = new();
    private readonly TextComponent caption = new() { role = TextRole.Heading, textAlign = TextAlign.Center },
        story = new() { role = TextRole.Story, textAlign = TextAlign.Center };
    private readonly PutOnButtonComponent putOn = new() { kind = ButtonKind.Next };
    /// <summary>
    /// Null until BuildLayout has created the buttons.
    /// </summary>
    private ButtonComponent later = null!, visit = null!;

    protected override void BuildLayout(Ui ui)
    {
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        var title = ui.Text("Look|New", TextRole.Title);
        title.textAlign = TextAlign.Center;
        later = ui.Button("Common|Later");
        visit = ui.NextButton("Look|Visit");
        var words = ui.Panel(caption, story).MaxWidth(SheetWidth);
        // A low window has no height for a stack, so the words stand beside the stage there.
        // Otherwise they go below it, and the stage takes the height that is left.
        var moment = WindowSystem.isLow ? ui.Columns(LeastColumn, stage, words.Align(Align.Stretch, Align.Center))
            : ui.Column(stage.Grow(), words.Align(Align.Center));
        ui.Root(ui.Column(title, moment.Grow(), ui.Centered(later, putOn.MinWidth(Theme.buttonWidth), visit)).Margin(Theme.screenMargin));
    }
}
