using KX.Engine;
using Stage.Drawing;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Matches;

/// <summary>A hero behind the board: the winner jumps for joy, the beaten have lost their colours.</summary>
internal sealed class BustComponent : ImageComponent
{
    private const float JumpPause = 1.5f;

    private readonly bool isWinner;
    private float toJump = JumpPause;

    public BustComponent(PlayedMatch.Player side, bool isBeaten)
    {
        isWinner = side.win;
        picture = side.FindHero().GetIconResource(IconSize.Large);
        look = isBeaten ? Look.Grey : Look.Normal;
        if (isWinner) Add(new ImageComponent { picture = "icon/crown" }.Size(52, 52).Align(Stage.Windows.Align.Center, Stage.Windows.Align.Start).Margin((0, -34, 0, 0)));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        toJump -= Frame.UnscaledDeltaTime;
        if (!isWinner || toJump > 0) return;
        toJump = JumpPause;
        motion.Hop();
    }
}
