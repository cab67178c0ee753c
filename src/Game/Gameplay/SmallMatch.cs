using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Views.Ground;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>
/// A small match in which a hero casts one skill again and again. Nobody plays there, and only the first cast is heard. It rests while nobody
/// looks.
/// </summary>
public sealed class SkillShow : WindowComponent
{
    /// <summary>Of its corners in a window.</summary>
    public const float Radius = 14;

    /// <summary>Seconds after which all begins anew.</summary>
    private const float Length = 14;

    /// <summary>What somebody who waits for it sees before the cast: enough to know who comes.</summary>
    private const float ShortPrelude = 0.8f;

    /// <summary>So much land is seen from left to right: twice the width that the show mostly has, so that the land is shown in the size it was painted in.</summary>
    private const float SeenWidth = 1152;

    /// <summary>How fast the view follows the skill.</summary>
    private const float Speed = 8;

    /// <summary>Where it is lower than this it is drawn smaller, numbers and all, but not too small.</summary>
    private const float LeastHeight = 440, Smallest = 0.6f;

    private static readonly Vector2 lift = new(0, 40);

    private readonly GameplayComponent gameplay;
    private readonly Battle battle;
    private SkillPlot? plot;
    private Vector2 seen;
    private float start, time;
    private bool isHeard;

    public SkillShow(Pictures pictures)
    {
        gameplay = Add(new GameplayComponent(pictures, SkillPlot.CreateMatch()));
        battle = gameplay.battle;
        Start(battle);
    }

    /// <summary>Before that there is nothing to see.</summary>
    public bool hasSkill => plot != null;

    /// <summary>How often the skill was shown from its beginning to its end.</summary>
    public int rounds { get; private set; }

    protected override bool partsTakePointer => false;

    /// <summary>
    /// Does ahead what takes longest the first time: it paints the land, and lets such a match begin that nobody sees. Any thread may do so.
    /// </summary>
    /// <param name="width">That of the show.</param>
    public static void Prepare(Pictures pictures, float width)
    {
        var match = SkillPlot.CreateMatch();
        GroundView.Prepare(pictures, match.mapHeader, match.map, width / SeenWidth);
        var battle = new Battle(match);
        battle.Load();
        Start(battle);
    }

    /// <param name="soon">For somebody who waits to see it: most of the way to the cast is left out.</param>
    public void SetSkill(SlotSkillInfo card, bool soon = false)
    {
        (plot, isHeard, rounds) = (new(battle, card), soon, 0);
        start = soon ? MathF.Max(0, plot.castTime - ShortPrelude) : 0;
        Begin();
    }

    protected override void ArrangeParts()
    {
        var factor = float.Clamp(size.y / LeastHeight, Smallest, 1);
        gameplay.scale = Vector2.one * factor;
        gameplay.Arrange(new(0, 0, size.x / factor, size.y / factor));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window is { activeState: not ActiveState.Active } || !Application.isFocused) battle.Pause();
        else battle.Resume();
        if (battle.status != Battle.Status.Started || plot == null) return;
        var before = time;
        time += elapsed;
        if (time >= Length)
        {
            rounds++;
            Begin();
        }
        else if (plot.Advance(before, time) && isHeard)
        {
            isHeard = false;
            AudioManager.Play(plot.sound);
        }
    }

    /// <summary>The view comes near, and goes to where the skill is cast.</summary>
    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (plot?.place is { } cast) seen = Vector2.Lerp(seen, cast, 1 - MathF.Exp(-Speed * elapsed));
        var camera = gameplay.camera;
        camera.orthographicSize = SeenWidth * gameplay.size.y / gameplay.size.x / 2;
        camera.center = seen + lift;
    }

    protected override void DrawChildren(Painter painter)
    {
        if (!hasSkill) return;
        if (window != null) painter.PushClip(new(0, 0, size.x, size.y), Radius);
        base.DrawChildren(painter);
        if (window != null) painter.PopClip();
    }

    private static void Start(Battle battle)
    {
        battle.network.LoadHistoryPackages(ticks: int.MaxValue, []);
        battle.Start();
        battle.AdvanceTick(); // from now on there is a way back to the first one
    }

    /// <summary>Whatever the last cast has done is undone.</summary>
    private void Begin()
    {
        battle.network.RewindTo(0);
        plot!.Begin();
        battle.network.RewindTo((long)(start / Network.Module.ONE_TICK_TIME));
        (seen, time) = (plot.middle, start);
    }
}
