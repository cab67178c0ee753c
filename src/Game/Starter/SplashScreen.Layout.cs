using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Views;

namespace VL2.Starter;

public sealed partial class SplashScreen
{
    private const float SignWidth = 600, SignHeight = 338, RoomForVillage = 150, RoomForBar = 95, MostHeroSize = 330, BarWidth = 420;

    private static readonly SeasonLand morning = new() { sky = Color.Parse("#f6d79e") };

    private readonly Countryside village = new(morning);

    /// <summary>He stands beside the sign or below it, never before the name of the game.</summary>
    private static float heroSize
    {
        get
        {
            var (beside, below) = ((WindowSystem.screen.width - SignWidth) / 2, (WindowSystem.screen.height - SignHeight + RoomForVillage) / 2);
            return MathF.Min(MostHeroSize, MathF.Max(beside, below));
        }
    }

    /// <summary>The sign stands in the middle, or higher in a low window: its posts would be behind the words over the bar.</summary>
    private static float lift => MathF.Max(0, SignHeight + 2 * RoomForBar - WindowSystem.screen.height);

    protected override void BuildLayout(Ui ui)
    {
        Add(village);
        village.SetOwner(level: 9, Color.Parse("#d23c40"));
        var sign = ui.Stack(ui.Image("nature/welcome-sign").Align(Align.Stretch),
            ui.Text("Start|Title", TextRole.Logo).Align(Align.Center).Margin((0, 0, 0, 58)));
        caption = ui.Text(default, TextRole.Button);
        caption.textAlign = TextAlign.Center;
        ui.Root(ui.Stack(
            sign.Size(SignWidth, SignHeight).Align(Align.Center).Margin((0, 0, RoomForVillage, lift)),
            new HeroFigure { picture = "hero/marshal", interest = new(0.9f, -0.5f) }.Size(heroSize, heroSize).Align(Align.Start, Align.End),
            ui.Column(home = ui.Button("Server|PlayHere"), caption, progress = ui.Progress())
                .Width(BarWidth).Align(Align.Center, Align.End).Margin(Theme.screenMargin)));
    }
}
