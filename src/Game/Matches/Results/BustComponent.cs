using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Story;
using VL2.Heroes;

namespace VL2.Matches;

/// <summary>A hero behind the board: the winner rejoices, the beaten hang their head and have lost their colours.</summary>
internal sealed class BustComponent : WindowComponent
{
    private const float JoyPause = 3;

    private readonly HeroFigure figure;
    private readonly bool isWinner;
    private float toJoy;

    public BustComponent(PlayedMatch.Player side, bool isBeaten)
    {
        isWinner = side.win;
        figure = Add(new HeroFigure { picture = side.FindHero().GetIconResource(IconSize.Large), look = isBeaten ? Look.Grey : Look.Normal });
        if (isBeaten) figure.Grieve();
        if (isWinner) Add(new ImageComponent { picture = "icon/crown" }.Size(52, 52).Align(Stage.Windows.Align.Center, Stage.Windows.Align.Start).Margin((0, -34, 0, 0)));
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        var side = MathF.Min(size.x, size.y);
        figure.Arrange(new((size.x - side) / 2, (size.y - side) / 2, side, side));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        toJoy -= Frame.UnscaledDeltaTime;
        if (!isWinner || toJoy > 0 || LastDevice.isIdle) return;
        toJoy = JoyPause;
        figure.Rejoice();
    }
}
