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

    private readonly GorvakLife life;
    private float untilStep;

    public GorvakView(GameplayComponent root, GorvakBoss gorvak) : base(root.pictures, gorvak.config)
    {
        life = new(gorvak, body);
        root.layers.above.Add(new GorvakGlow(root.pictures, gorvak));
        root.layers.above.Add(new GorvakDust(gorvak));
        root.layers.flat.Add(new GorvakThreats(root, gorvak));
        root.layers.signs.Add(new GorvakSpeech(root, gorvak));
    }

    protected override void Update(float elapsed)
    {
        untilStep -= elapsed;
        if (untilStep > 0) return;
        life.Step(StepTime - untilStep);
        untilStep = StepTime;
        life.Pose();
        PosePlatform();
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
