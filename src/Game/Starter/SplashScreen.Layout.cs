using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Starter;

public sealed partial class SplashScreen
{
    private const float BarWidth = 400;

    private static readonly SeasonLand morning = new() { sky = Color.Parse("#f6d79e") };

    private readonly Countryside village = new(morning) { clearing = (0.28f, 0.601f) }; // for the sign and the hero

    protected override void BuildLayout(Ui ui)
    {
        Add(village);
        village.SetOwner(level: 9, Color.Parse("#d23c40"));
        caption = ui.Text(default, TextRole.Button);
        caption.textAlign = TextAlign.Center;
        ui.Root(ui.Stack(new TitleComponent(),
            ui.Column(home = ui.Button("Server|PlayHere"), caption, progress = ui.Progress())
                .Width(BarWidth).Align(Align.Center, Align.End).Margin(Theme.gap)));
    }
}
