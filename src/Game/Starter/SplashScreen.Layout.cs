using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Starter;

public sealed partial class SplashScreen
{
    /// <summary>The gate before the hero, with room for what is told.</summary>
    private const float GateWidth = 560, GateHeight = 140, BarWidth = 400;

    /// <summary>How large the sign and the hero may be. The name stands on this part of the sign's height, and the rest are its posts.</summary>
    private const float MostSignHeight = 360, SignProportion = 640 / 360f, Boards = 0.72f, MostHeroSize = 400;

    /// <summary>So much of the hero is hidden by the gate.</summary>
    private const float Overlap = 24;

    private static readonly SeasonLand morning = new() { sky = Color.Parse("#f6d79e") };

    private readonly Countryside village = new(morning) { clearing = (0.28f, 0.601f) }; // for the sign and the hero

    protected override void BuildLayout(Ui ui)
    {
        Add(village);
        village.SetOwner(level: 9, Color.Parse("#d23c40"));
        var name = ui.Text("Start|Title", TextRole.Logo);
        (name.maxLines, name.bestFit) = (1, true);
        caption = ui.Text(default, TextRole.Button);
        caption.textAlign = TextAlign.Center;
        // All on one axis: the name, below it the hero between its posts, and before him what is told
        var room = WindowSystem.screen.height - GateHeight + Overlap;
        var signHeight = MathF.Min(MostSignHeight, room * 0.56f);
        var heroSize = MathF.Min(MostHeroSize, room - signHeight * Boards);
        var sign = ui.Stack(ui.Image("nature/welcome-sign").Align(Align.Stretch),
            name.MaxWidth(signHeight * 1.4f).Align(Align.Center).Margin((0, 0, 0, signHeight * 0.17f)));
        ui.Root(ui.Stack(
            sign.Size(signHeight * SignProportion, signHeight).Align(Align.Center, Align.End)
                .Margin((0, 0, 0, GateHeight - Overlap + heroSize - signHeight * (1 - Boards))),
            new HeroFigure { picture = "hero/marshal", interest = new(0, -0.7f) }.Size(heroSize, heroSize).Align(Align.Center, Align.End)
                .Margin((0, 0, 0, GateHeight - Overlap)),
            ui.Image("nature/near-gate").Size(GateWidth, GateHeight).Align(Align.Center, Align.End),
            ui.Column(home = ui.Button("Server|PlayHere"), caption, progress = ui.Progress())
                .Width(BarWidth).Align(Align.Center, Align.End).Margin(Theme.gap)));
    }
}
