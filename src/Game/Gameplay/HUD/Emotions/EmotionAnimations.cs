using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;
using static VL2.Gameplay.HUD.EmotionPoses;

namespace VL2.Gameplay.HUD;

/// <summary>The animation of each emotion, with its length and the particles that it emits.</summary>
internal static class EmotionAnimations
{
    public const string Idle = "idle";

    private static readonly Spray tears = new("effect/tear")
    {
        rate = 5, duration = 1.8f, life = (0.6f, 0.8f), speed = (22, 40), direction = (-50, -20), gravity = new(0, 150), scale = (0.45f, 0.7f),
        colorOverLife = new(new(0.7f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray steam = new("effect/smoke")
    {
        rate = 9, duration = 1.1f, life = (0.4f, 0.7f), speed = (25, 45), direction = (-50, -25), scale = (0.2f, 0.32f), drag = 1.5f,
        colorOverLife = new(new(0.3f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray sparks = new("effect/spark")
    {
        burst = 4, duration = 0.3f, life = (0.5f, 0.9f), speed = (30, 60), direction = (-100, 10), scale = (0.3f, 0.55f), drag = 1.5f,
        spin = (-90, 90),
        colorOverLife = new(new(0.5f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray snores = new("effect/snore")
    {
        rate = 1.4f, duration = 2.4f, life = (1.3f, 1.5f), speed = (14, 18), direction = (-75, -50), angle = (-15, 15),
        scaleOverLife = new(new(0, 0.3f), new(1, 0.9f)), colorOverLife = Gradient.Between(0.2f, 0.7f),
    };

    private static readonly Spray sweat = new("effect/tear")
    {
        rate = 4, duration = 1, life = (0.5f, 0.7f), speed = (30, 50), direction = (-70, -30), gravity = new(0, 160), scale = (0.35f, 0.5f),
        colorOverLife = new(new(0.6f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray hearts = new("effect/heart")
    {
        rate = 3.5f, duration = 1.6f, life = (0.9f, 1.2f), speed = (20, 34), direction = (-115, -65), angle = (-20, 20),
        scaleOverLife = new(new(0, 0.2f), new(0.3f, 0.6f), new(1, 0.5f)), colorOverLife = Gradient.Between(0.1f, 0.7f),
    };

    public static readonly AnimationController controller = new AnimationController()
        .Add(new State(Idle, 2.4f, loop: true, pose: Breathe) { onEnter = figure => ((EmotionFigure)figure).moment = 0 })
        .Add(EmotionMotion.Hop, 1.5f, Hop)
        .Add(EmotionMotion.Shake, 1.3f, Shake, steam, new(-20, -28), new(20, -28))
        .Add(EmotionMotion.Sob, 2, Sob, tears, new(-16, -20), new(16, -20))
        .Add(EmotionMotion.Laugh, 1.6f, Laugh)
        .Add(EmotionMotion.Swing, 1.2f, Swing, sparks, new Vector2(12, -31))
        .Add(EmotionMotion.Snore, 3, Snore, snores, new Vector2(19, -44))
        .Add(EmotionMotion.Wave, 1.6f, WaveHand)
        .Add(EmotionMotion.Startle, 1.4f, Startle)
        .Add(EmotionMotion.Tremble, 1.5f, Tremble, sweat, new(-20, -33), new(20, -33))
        .Add(EmotionMotion.Duck, 1.8f, Duck)
        .Add(EmotionMotion.Lean, 1.8f, Lean, sparks, new Vector2(15, -24))
        .Add(EmotionMotion.Beat, 2, Beat, hearts, new(5, -28), new(19, -28));

    public static string Once(EmotionMotion motion) => motion.ToString();

    public static string Endless(EmotionMotion motion) => $"{motion} for ever";

    public static float GetLength(EmotionMotion motion) => controller.Find(Once(motion))!.length;

    private static AnimationController Add(this AnimationController controller, EmotionMotion motion, float length, Action<Node, float> pose,
        Spray? spray = null,
        params Vector2[] positions)
    {
        return controller
            .Add(new State(Once(motion), length, next: Idle, pose: Show) { moments = [(0, Emit), (1, Complete)] })
            .Add(new State(Endless(motion), length, loop: true, pose: Show) { moments = [(0, Emit)] });

        void Emit(Node figure) => ((EmotionFigure)figure).Emit(spray, positions);

        void Show(Node figure, float time)
        {
            ((EmotionFigure)figure).moment = time;
            pose(figure, time);
        }
    }

    private static void Complete(Node figure) => figure.FindInParents<EmotionView>()!.Complete();
}

/// <summary>The animations of emotions. Each begins and ends in the resting position, so they can follow each other in any order.</summary>
/// <remarks>The time goes from 0 to 1.</remarks>
internal static class EmotionPoses
{
    public static void Breathe(Node figure, float time) => Place(figure, squash: 0.02f * Wave(time));

    public static void Hop(Node figure, float time)
    {
        var hop = (int)(time * 3);
        var up = 4 * (time * 3 % 1) * (1 - time * 3 % 1);
        Place(figure, y: -(12 - 3 * hop) * up, angle: (hop % 2 == 0 ? 7 : -7) * up, squash: (0.14f - 0.24f * up) * Swell(time));
    }

    public static void Shake(Node figure, float time)
        => Place(figure, x: 2 * Wave(time * 13) * Swell(time), size: 1 + 0.12f * Swell(time));

    public static void Sob(Node figure, float time)
        => Place(figure, angle: -5 * Wave(time), squash: 0.07f * MathF.Abs(Wave(time * 3)));

    public static void Laugh(Node figure, float time)
        => Place(figure, y: -5 * MathF.Abs(Wave(time * 4)) * Swell(time), angle: 11 * Wave(time * 4) * Swell(time));

    public static void Swing(Node figure, float time)
        => Place(figure, y: -5 * Swell(time), angle: -17 * Wave(time * 2) * (1 - time), size: 1 + 0.14f * Swell(time));

    public static void Snore(Node figure, float time)
        => Place(figure, angle: 4 * Wave(time), squash: -0.06f * Wave(time * 2));

    public static void WaveHand(Node figure, float time)
        => Place(figure, angle: 16 * Wave(time * 3) * Swell(time), size: 1 + 0.08f * Swell(time));

    /// <summary>The face jumps up at once, and comes down slowly.</summary>
    public static void Startle(Node figure, float time)
    {
        var fright = MathF.Min(1, 12 * time) * (1 - time) * (1 - time);
        Place(figure, y: -13 * fright, size: 1 + 0.16f * fright, squash: -0.2f * fright * Wave(0.25f + time * 4));
    }

    public static void Tremble(Node figure, float time)
        => Place(figure, x: 1.3f * Wave(time * 19) * Swell(time), squash: -0.07f * Swell(time));

    public static void Duck(Node figure, float time)
        => Place(figure, x: 3 * Wave(time) * Swell(time), angle: 6 * Wave(time), squash: 0.13f * Swell(time));

    public static void Lean(Node figure, float time)
        => Place(figure, x: 3 * Swell(time), angle: 11 * Swell(time), squash: 0.04f * MathF.Abs(Wave(time * 2)) * Swell(time));

    /// <summary>The face beats like a heart.</summary>
    public static void Beat(Node figure, float time)
    {
        var beat = time * 3 % 1;
        Place(figure, size: 1 + 0.15f * MathF.Max(0, Wave(beat * 3)) * (beat < 0.6f ? 1 : 0));
    }

    /// <summary>The sine of an angle that is given in turns.</summary>
    private static float Wave(float turns) => MathF.Sin(turns * MathF.Tau);

    /// <summary>Rises quickly from 0 to 1 at the start, and falls back to 0 at the end.</summary>
    private static float Swell(float time) => MathF.Min(1, 6 * MathF.Min(time, 1 - time));

    /// <param name="squash">How much wider the face becomes. It becomes lower by the same share.</param>
    private static void Place(Node figure, float x = 0, float y = 0, float angle = 0, float size = 1, float squash = 0)
    {
        figure.position = new(x, y);
        figure.angle = angle;
        figure.scale = new(size * (1 + squash), size * (1 - squash));
    }
}
