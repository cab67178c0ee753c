using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Rewards;
using VL2.UI.Components;
using VL2.UI.Wheel;

namespace VL2.Shop;

public sealed partial class RouletteScreen
{
    private const float Width = 860, WheelSize = 380, LowWheel = 220, PrizeShare = 0.44f;
    private const int PrizesInRow = 4;

    /// <summary>The height of two lines. It is fixed, so that nothing moves when the wheel has stopped.</summary>
    private const float HintHeight = 50;

    private readonly TurningWheelComponent wheel = new();
    private readonly ListComponent prizes = new()
    {
        template = () => new ChanceComponent(), layout = new GridLayout(ChanceComponent.Width, Theme.smallGap, PrizesInRow),
    };
    private readonly TextComponent hint = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly CostButtonComponent turn = new() { isEssential = true, maxLabelLines = 1 };
    private readonly ButtonComponent take = new() { kind = ButtonKind.Next };

    /// <summary>The large picture of the prize in front of the stopped wheel.</summary>
    private RewardItemComponent prize = null!;
    private SpinControls controls = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        var side = WindowSystem.isScreenLow ? LowWheel : WheelSize;
        controls = new(animation.Skip, turn, take);
        prize = new(side * PrizeShare);
        ui.Popup(Width,
            ui.Row(new BackButtonComponent(), ui.Text("Roulette|Title", TextRole.Heading).Grow().Align(Align.Center)),
            ui.Row(ui.Stack(wheel, prize.Align(Align.Center)).Size(side, side).Align(Align.Center),
                ui.Column(prizes, hint.MinHeight(HintHeight), controls).Grow().Align(Align.Stretch, Align.Center)));
        ui.Module(new BackgroundCloseable());
    }
}
