using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>
/// The giant on his platform. What he does follows from the state of the match, so he does the same in every replay. His limbs are those of his
/// picture, and each of his movements is a gesture there.
/// </summary>
public sealed class GorvakView : Node
{
    /// <summary>As in a picture book that is flicked through: he is large, and dear to paint.</summary>
    private const float StepTime = 1 / 20f;

    /// <summary>So much of the platform's picture lies below his feet.</summary>
    private const float BelowFeet = 0.5f;

    private readonly GorvakBoss gorvak;
    private readonly Battle battle;
    private readonly Puppet body, platform;
    private readonly GorvakLife life;
    private float untilStep;

    public GorvakView(GameplayComponent root, GorvakBoss gorvak)
    {
        (this.gorvak, battle) = (gorvak, root.battle);
        (position, depth) = (gorvak.config.position, gorvak.config.position.y);
        (body, platform) = (new(root.pictures, "creature/gorvak"), new(root.pictures, "creature/gorvak-platform"));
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

    protected override void Draw(Painter painter)
    {
        Put(painter, platform, BelowFeet);
        Put(painter, body, 0);
    }

    protected override void OnDestroyed()
    {
        body.Dispose();
        platform.Dispose();
    }

    /// <param name="belowFeet">So much of the picture.</param>
    private void Put(Painter painter, Puppet puppet, float belowFeet)
    {
        var size = puppet.size * gorvak.config.size;
        painter.Draw(puppet, new(-size.x / 2, -size.y * belowFeet, size.x, size.y), Color.white);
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
