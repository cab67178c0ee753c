/*
 * Builds one animation controller with an idle state and, for each motion added, a state that
 * plays once and returns to idle and another that loops. Callers name these states through Once
 * and Endless. While a state runs, its pose function sets the figure's position, angle and scale
 * anew from the time; its moments start the particles and report the end to the EmotionView. The
 * figure must be an EmotionFigure, because the callbacks cast it.
 */
using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;

namespace VL2.Gameplay.HUD;

/// <summary>How emotions move. Each motion begins and ends at rest, so any can follow any other.</summary>
internal static class EmotionStates
{
    public const string Idle = "idle";

    /// <summary>
    /// The directions point right; EmotionFigure mirrors the emitter at a negative x, so one spray
    /// serves both eyes.
    /// </summary>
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
        burst = 4, duration = 0.3f, life = (0.5f, 0.9f), speed = (30, 60), direction = (-100, 10), scale = (0.3f, 0.55f), drag = 1.5f, spin = (-90, 90),
        colorOverLife = new(new(0.5f, Color.white), new(1, Color.clear)),
    };

    private static readonly Spray snores = new("effect/snore")
    {
        rate = 1.4f, duration = 2.4f, life = (1.3f, 1.5f), speed = (14, 18), direction = (-75, -50), angle = (-15, 15),
        scaleOverLife = new(new(0, 0.3f), new(1, 0.9f)), colorOverLife = Gradient.Between(0.2f, 0.7f),
    };

    /// <summary>
    /// Must stay below the sprays: static fields are initialised in textual order, so they would
    /// still be null here. Idle resets the moment on entry because Breathe leaves it alone, and an
    /// interrupted motion would otherwise leave its picture standing.
    /// </summary>
    public static readonly Controller controller = new Controller()
        .Add(new State(Idle, 2.4f, loop: true, pose: Breathe) { onEnter = figure => ((EmotionFigure)figure).moment = 0 })
        .Add(EmotionMotion.Hop, 1.5f, Hop)
        .Add(EmotionMotion.Shake, 1.3f, Shake, steam, new(-19, -30), new(19, -30))
        .Add(EmotionMotion.Sob, 2, Sob, tears, new(-12, -22), new(12, -22))
        .Add(EmotionMotion.Laugh, 1.6f, Laugh)
        .Add(EmotionMotion.Swing, 1.2f, Swing, sparks, new Vector2(6, -40))
        .Add(EmotionMotion.Snore, 3, Snore, snores, new Vector2(12, -36));

    public static string Once(EmotionMotion motion) => motion.ToString();

    public static string Endless(EmotionMotion motion) => $"{motion} for ever";

    /// <summary>
    /// The motion must have been added to the controller. EmotionWatch uses this length to decide
    /// how long an emotion counts as shown.
    /// </summary>
    public static float GetLength(EmotionMotion motion) => controller.Find(Once(motion))!.length;

    /// <summary>
    /// Both states hand over the same spray object, so the figure keeps its emitters when switching
    /// between them. Without a spray, Emit removes the emitters of the previous motion; places
    /// therefore need a spray.
    /// </summary>
    private static Controller Add(this Controller controller, EmotionMotion motion, float length, Action<Node, float> pose, Spray? spray = null, params Vector2[] places)
    {
        return controller
            .Add(new State(Once(motion), length, next: Idle, pose: Show) { moments = [(0, Emit), (1, Complete)] })
            .Add(new State(Endless(motion), length, loop: true, pose: Show) { moments = [(0, Emit)] });

        void Emit(Node figure) => ((EmotionFigure)figure).Emit(spray, places);

        void Show(Node figure, float time)
        {
            ((EmotionFigure)figure).moment = time;
            pose(figure, time);
        }
    }

    /// <summary>
    /// Only the state that plays once gets here, as a loop has no end to report.
    /// </summary>
    private static void Complete(Node figure) => figure.FindUp<EmotionView>()!.Complete();

    private static void Breathe(Node figure, float time) => Place(figure, squash: 0.02f * Wave(time));

    private static void Hop(Node figure, float time)
    {
        var hop = (int)(time * 3);
        // A parabola for each of three hops, 0 on the ground and 1 at the top. At time 0.5, hop is
        // 1 and up is 1, so the figure is 9 high, tilted by -7 and stretched by 0.1.
        var up = 4 * (time * 3 % 1) * (1 - time * 3 % 1);
        Place(figure, y: -(12 - 3 * hop) * up, angle: (hop % 2 == 0 ? 7 : -7) * up, squash: (0.14f - 0.24f * up) * Swell(time));
    }

    private static void Shake(Node figure, float time)
        => Place(figure, x: 2 * Wave(time * 13) * Swell(time), size: 1 + 0.12f * Swell(time));

    /// <summary>
    /// Needs no Swell, since whole turns already end at 0; the absolute value makes six squashes
    /// out of three waves.
    /// </summary>
    private static void Sob(Node figure, float time)
        => Place(figure, angle: -5 * Wave(time), squash: 0.07f * MathF.Abs(Wave(time * 3)));

    private static void Laugh(Node figure, float time)
        => Place(figure, y: -5 * MathF.Abs(Wave(time * 4)) * Swell(time), angle: 11 * Wave(time * 4) * Swell(time));

    /// <summary>
    /// The factor 1 - time lets the swings die down, from about 15 at time 0.125 to about 2 at
    /// 0.875.
    /// </summary>
    private static void Swing(Node figure, float time)
        => Place(figure, y: -5 * Swell(time), angle: -17 * Wave(time * 2) * (1 - time), size: 1 + 0.14f * Swell(time));

    private static void Snore(Node figure, float time)
        => Place(figure, angle: 4 * Wave(time), squash: -0.06f * Wave(time * 2));

    /// <summary>There and back again, once for each whole number.</summary>
    private static float Wave(float turns) => MathF.Sin(turns * MathF.Tau);

    /// <summary>0 at the start and the end, and soon 1 between them.</summary>
    private static float Swell(float time) => MathF.Min(1, 6 * MathF.Min(time, 1 - time));

    /// <param name="squash">How much broader it is, and as much lower.</param>
    private static void Place(Node figure, float x = 0, float y = 0, float angle = 0, float size = 1, float squash = 0)
        => (figure.position, figure.angle, figure.scale) = (new(x, y), angle, new(size * (1 + squash), size * (1 - squash)));
}
