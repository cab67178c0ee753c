using KX;
using Stage.Drawing;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Views.Creatures;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// The giant on his platform. What he does follows from the state of the match, so he does the same in every replay. His limbs are those of his
/// picture, and each of his movements is a gesture there.
/// </summary>
public sealed class GorvakView : GiantFigure
{
    /// <summary>As in a picture book that is flicked through: he is large, and dear to paint.</summary>
    private const float StepTime = 1 / 20f;

    /// <summary>So much of what is left of his platform lies below his feet.</summary>
    private const float BelowRubble = 0.62f;

    /// <summary>So deep he falls into it, in units of his picture.</summary>
    private const float Depth = 105, FallSpeed = 5;

    private readonly GorvakBoss gorvak;
    private readonly GorvakLife life;
    private readonly Picture rubble;
    private float fallen;
    private float untilStep;

    public GorvakView(GameplayComponent root, GorvakBoss gorvak) : base(root.pictures, gorvak.config)
    {
        this.gorvak = gorvak;
        life = new(gorvak, body);
        rubble = root.pictures.Get("creature/gorvak-rubble");
        root.layers.above.Add(new GorvakGlow(root.pictures, gorvak));
        root.layers.above.Add(new GorvakDust(gorvak));
        root.layers.above.Add(new GorvakSnore(gorvak));
        root.layers.flat.Add(new GorvakThreats(root, gorvak));
        root.Add(new GorvakSpeech(root, gorvak));
        root.layers.above.Add(new GorvakEnd(root, gorvak));
        if (gorvak.config.cage is { } cage) root.layers.above.Add(new CagedGoose(root, gorvak, cage));
    }

    protected override void Update(float elapsed)
    {
        fallen = gorvak.isDown ? float.Min(1, fallen + FallSpeed * elapsed) : 0;
        untilStep -= elapsed;
        if (untilStep > 0) return;
        life.Step(StepTime - untilStep);
        untilStep = StepTime;
        life.Pose();
        PosePlatform();
    }

    protected override void Draw(Painter painter)
    {
        if (fallen < 1) painter.Draw(platform, Place(platform.size, BelowFeet), Color.white);
        painter.Draw(body, Place(body.size, Depth * fallen * fallen / body.size.y), Color.white);
        if (fallen > 0) painter.Draw(rubble, Place(rubble.size, BelowRubble), Color.white, Color.white);
    }

    /// <summary>With each beacon that the player takes another crack appears, and a block falls.</summary>
    private void PosePlatform()
    {
        platform.Rest();
        for (var i = 1; i <= GorvakLife.MostBreaks; i++)
        {
            var fall = life.GetBreak(i);
            platform.Move($"crack-{i}", default, width: fall > 0 ? 1 : 0, height: fall > 0 ? 1 : 0);
            platform.Move($"block-{i}", new(0, 70 * fall * fall), (i % 2 * 2 - 1) * 40 * fall, 1 - fall, 1 - fall);
        }
    }
}
