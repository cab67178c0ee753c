using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Views.Ground;
using Network = VL2.Gameplay.Modules.Network;

namespace VL2.Gameplay;

/// <summary>
/// A small match that shows something again and again, such as what a skill does. Nobody plays there, and it is heard only once. It rests while
/// nobody looks.
/// </summary>
public sealed class SmallMatch : WindowComponent
{
    /// <summary>The radius of the match's corners in a window.</summary>
    public const float Radius = 14;

    /// <summary>Seconds after which all begins anew.</summary>
    private const float Length = 14;

    /// <summary>
    /// How much land is seen from left to right: twice the width that the show mostly has, so that the land is shown in the size it was painted in.
    /// </summary>
    private const float SeenWidth = 1152;

    /// <summary>How fast the view follows what happens.</summary>
    private const float Speed = 8;

    /// <summary>A show that is lower than this is drawn smaller, numbers and all, but not too small.</summary>
    private const float LeastHeight = 440, Smallest = 0.6f;

    private static readonly Vector2 lift = new(0, 40);

    private readonly GameplayComponent gameplay;
    private IPlot? plot;
    private Vector2 seen;
    private float start, time;
    private bool isHeard;

    /// <param name="setup">A match made by <see cref="Create"/>.</param>
    public SmallMatch(Pictures pictures, BattleSetup setup)
    {
        gameplay = Add(new GameplayComponent(pictures, setup) { alpha = 0 });
        Start(battle);
    }

    public Battle battle => gameplay.battle;

    /// <summary>Whether there is anything to see.</summary>
    public bool hasPlot => plot != null;

    /// <summary>How often the plot was shown from its beginning to its end.</summary>
    public int rounds { get; private set; }

    protected override bool partsTakePointer => false;

    /// <summary>A match without people and computer players, to be led by plots. Heroes have no skills there. Any thread may ask for it.</summary>
    public static BattleSetup Create(MapHeader map)
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var match = MatchRecords.Seat(map, 1, parameters, new() { id = PeopleHere.First }, seat: 0);
        match.connectedPlayers[0].user.hero.skills = [];
        return MatchMaker.Create(map, match, parameters) with { mode = Battle.Mode.Replay | Battle.Mode.NoHUD };
    }

    /// <summary>
    /// Does ahead what takes longest the first time: it paints the land, and lets such a match begin that nobody sees. Any thread may do so.
    /// </summary>
    /// <param name="width">The width of the show.</param>
    public static void Prepare(Pictures pictures, BattleSetup match, float width)
    {
        GroundView.Prepare(pictures, match.mapHeader, match.map, width / SeenWidth);
        var battle = new Battle(match);
        battle.Load();
        Start(battle);
    }

    /// <param name="soon">Whether somebody waits to see the plot, so that what nobody needs to see is skipped.</param>
    public void Play(IPlot plot, bool soon = false)
    {
        this.plot = plot;
        gameplay.alpha = 1;
        isHeard = soon;
        rounds = 0;
        start = soon ? plot.prelude : 0;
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
        if (time >= start + Length)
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

    /// <summary>The view comes near, and goes to where something happens.</summary>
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
        if (window != null) painter.PushClip(rect, Radius);
        base.DrawChildren(painter);
        if (window != null) painter.PopClip();
    }

    private static void Start(Battle battle)
    {
        battle.network.LoadHistoryPackages(ticks: int.MaxValue, []);
        battle.Start();
        battle.AdvanceTick(); // from now on there is a way back to the first one
    }

    /// <summary>Begins the plot anew. Whatever has happened the last time is undone.</summary>
    private void Begin()
    {
        battle.network.RewindTo(0);
        plot!.Begin();
        battle.network.RewindTo((long)(start / Network.Module.ONE_TICK_TIME));
        (seen, time) = (plot.middle, start);
    }
}

/// <summary>What a <see cref="SmallMatch"/> shows again and again.</summary>
public interface IPlot
{
    /// <summary>Seconds of the match that nobody needs to see, since everything is still on its way.</summary>
    float prelude { get; }

    /// <summary>The place at which one looks first.</summary>
    Vector2 middle { get; }

    /// <summary>The place where the plot's event has happened, if it has.</summary>
    Vector2? place { get; }

    /// <summary>The sound that is heard when the event happens.</summary>
    SoundId sound { get; }

    /// <summary>Called in the first tick of the match.</summary>
    void Begin();

    /// <summary>Does what is due from one moment to another, in seconds of the match.</summary>
    /// <returns>Whether the event has happened for which all were waiting.</returns>
    bool Advance(float from, float to);
}
