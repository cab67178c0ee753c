using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;
using VL2.Views.Creatures;

namespace VL2.Gameplay.Scene.Creatures;

/// <summary>The giant on his platform, with his effects and his speech.</summary>
public sealed class GorvakView : GorvakFigure
{
    /// <summary>
    /// Seconds between two frames of the giant's animation. The frame rate is lower than usual, because he is large and slow to paint.
    /// </summary>
    private const float StepTime = 1 / 20f;

    /// <summary>The part of the rubble's picture that lies below his feet.</summary>
    private const float BelowRubble = 0.62f;

    /// <summary>How deep he falls into the rubble, in units of his picture, and how fast.</summary>
    private const float Depth = 105, FallSpeed = 5;

    private readonly GorvakBoss gorvak;
    private readonly GorvakAnimation animation;
    private readonly Picture rubble;
    private float fallen;
    private float untilStep;

    public GorvakView(GameplayComponent root, GorvakBoss gorvak) : base(root.pictures, gorvak.config)
    {
        this.gorvak = gorvak;
        animation = new(gorvak, body);
        rubble = root.pictures.Get("creature/gorvak-rubble");
        root.layers.above.Add(new GorvakGlow(root.pictures, gorvak));
        root.layers.above.Add(new GorvakDust(gorvak));
        root.layers.above.Add(new GorvakSnore(gorvak));
        root.layers.flat.Add(new GorvakThreats(root, gorvak));
        root.giantSpeech = root.Add(new GorvakSpeech(root, gorvak));
        root.layers.above.Add(new GorvakEnd(root, gorvak));
        if (gorvak.config.cage is { } cage) root.layers.above.Add(new CagedGoose(root, gorvak, cage));
    }

    protected override void Update(float elapsed)
    {
        fallen = gorvak.hasFallen ? float.Min(1, fallen + FallSpeed * elapsed) : 0;
        untilStep -= elapsed;
        if (untilStep > 0) return;
        animation.Step(StepTime - untilStep);
        untilStep = StepTime;
        animation.Pose();
        PosePlatform();
    }

    protected override void Draw(Painter painter)
    {
        if (fallen < 1) painter.Draw(platform, Place(platform.size, BelowFeet), Color.white);
        painter.Draw(body, Place(body.size, Depth * fallen * fallen / body.size.y), Color.white);
        if (fallen > 0) painter.Draw(rubble, Place(rubble.size, BelowRubble), Color.white, Color.white);
    }

    /// <summary>Lets cracks appear and blocks fall when the player captures beacons.</summary>
    private void PosePlatform()
    {
        platform.ResetPose();
        for (var i = 1; i <= GorvakAnimation.MaxBreaks; i++)
        {
            var fall = animation.GetBreak(i);
            platform.Move($"crack-{i}", default, width: fall > 0 ? 1 : 0, height: fall > 0 ? 1 : 0);
            platform.Move($"block-{i}", new(0, 70 * fall * fall), (i % 2 * 2 - 1) * 40 * fall, 1 - fall, 1 - fall);
        }
    }
}

/// <summary>Dust and stones when the giant's platform breaks, and when he falls into its rubble.</summary>
internal sealed class GorvakDust : Node
{
    private static readonly Spray dust = new("effect/smoke")
    {
        maximum = 80, life = (0.7f, 1.6f), speed = (60, 260), direction = (0, 180), scale = (1, 2.6f), drag = 3, box = new(420, 60),
        color = Color.Parse("#e3d5bd"), colorOverLife = new(new(0, Color.white), new(0.5f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray stones = new("effect/skill/soil")
    {
        maximum = 40, life = (0.6f, 1.1f), speed = (180, 420), direction = (30, 150), spin = (-400, 400), scale = (0.8f, 1.8f),
        gravity = new(0, -900), box = new(380, 40),
    };

    private readonly GorvakBoss gorvak;
    private readonly Emitter cloud, pieces;
    private MatchEventDetector lastBreak;
    private bool hasFallen;

    public GorvakDust(GorvakBoss gorvak)
    {
        this.gorvak = gorvak;
        position = gorvak.config.position;
        (cloud, pieces) = (Add(new Emitter(dust)), Add(new Emitter(stones)));
    }

    protected override void Update(float elapsed)
    {
        if (lastBreak.IsNew(gorvak.battle, (int)gorvak.values.lastBreakTick)) Burst(26, 16);
        if (gorvak.hasFallen && !hasFallen) Burst(70, 34);
        hasFallen = gorvak.hasFallen;
    }

    private void Burst(int clouds, int stones)
    {
        cloud.Emit(clouds, default);
        pieces.Emit(stones, default);
    }
}

/// <summary>The snoring from the giant's nose while he is half asleep and has nothing to do.</summary>
internal sealed class GorvakSnore : Node
{
    /// <summary>The position of his nose, relative to his feet.</summary>
    private static readonly Vector2 nose = new(40, 345);

    private static readonly Spray breath = new("effect/snore")
    {
        rate = 0.9f, loop = true, maximum = 8, life = (2.4f, 3), speed = (40, 60), direction = (50, 70), scale = (1.4f, 2.4f), angle = (-10, 10),
        colorOverLife = new(new(0, Color.clear), new(0.15f, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly GorvakBoss gorvak;
    private readonly Emitter emitter = new(breath);

    public GorvakSnore(GorvakBoss gorvak)
    {
        (this.gorvak, position) = (gorvak, gorvak.config.position + nose * gorvak.config.size);
        Add(emitter);
    }

    protected override void Update(float elapsed)
    {
        if (gorvak.isSleepy && gorvak.action == null) emitter.Play();
        else emitter.Stop();
    }
}
