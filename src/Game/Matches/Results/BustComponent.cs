using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Gameplay.Story;
using VL2.Views;

namespace VL2.Matches;

/// <summary>A hero behind the board: the winner rejoices, the beaten hang their head and have lost their colours.</summary>
internal sealed class BustComponent : WindowComponent
{
    private const float JoyPause = 3, CrownSize = 52, CrownHeight = 34;

    private readonly HeroFigure figure;
    private readonly ImageComponent? crown;
    private readonly bool isWinner;
    private float toJoy;

    public BustComponent(PlayedMatch.Player side, bool isBeaten)
    {
        isWinner = side.win;
        figure = Add(new HeroFigure { picture = side.GetFace(IconSize.Large), look = isBeaten ? Look.Grey : Look.Normal });
        if (isBeaten) figure.Grieve();
        if (isWinner) crown = Add(new ImageComponent { picture = "icon/crown" });
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(size.x, size.y);
        figure.Arrange(new((size.x - side) / 2, size.y - side, side, side));
        crown?.Arrange(new((size.x - CrownSize) / 2, size.y - side - CrownHeight, CrownSize, CrownSize));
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
