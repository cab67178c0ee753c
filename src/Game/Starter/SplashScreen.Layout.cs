using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Starter;

public sealed partial class SplashScreen
{
    /// <summary>Sizes of the gate's boards. What is told stands on the upper one, and on the lower one how far it is, or the way home.</summary>
    private const float BarWidth = 400, UpperBoard = 68;

    private static readonly SeasonLand morning = new() { sky = Color.Parse("#f6d79e") };

    private readonly Countryside village = new(morning) { clearing = (0.28f, 0.601f) }; // for the sign and the hero

    protected override void BuildLayout(Ui ui)
    {
        Add(village);
        village.SetOwner(level: 9, Color.Parse("#d23c40"));
        caption = ui.Text(default, TextRole.Button);
        caption.textAlign = TextAlign.Center;
        ui.Root(ui.Stack(new TitleComponent(),
            caption.Width(BarWidth).Align(Align.Center, Align.End).Margin((0, 0, 0, UpperBoard)),
            ui.Stack(progress = ui.Progress().Align(Align.Stretch, Align.Center), home = ui.Button("Server|PlayHere").Align(Align.Center))
                .Size(BarWidth, UpperBoard).Align(Align.Center, Align.End)));
    }
}
