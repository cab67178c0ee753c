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

/// <summary>A small match that shows something in a loop, such as the effect of a skill. Only its script gives orders.</summary>
public sealed class DemoMatch : WindowComponent
{
    /// <summary>The corner radius of the match in a window.</summary>
    public const float Radius = 14;

    /// <summary>Seconds after which the match starts again.</summary>
    private const float Length = 14;

    /// <summary>The width of the visible land, in units of the map.</summary>
    private const float SeenWidth = 1152;

    /// <summary>How fast the view follows what happens.</summary>
    private const float Speed = 8;

    /// <summary>The height below which the whole match is scaled down, and the smallest scale.</summary>
    private const float MinHeight = 440, MinScale = 0.6f;

    private static readonly Vector2 lift = new(0, 40);

    private readonly GameplayComponent gameplay;
    private IDemoScript? demoScript;
    private Vector2 seen;
    private float start, time;
    private bool playsSound;

    /// <param name="setup">A match made by <see cref="Create"/>.</param>
    public DemoMatch(Pictures pictures, BattleSetup setup)
    {
        gameplay = Add(new GameplayComponent(pictures, setup) { alpha = 0 });
        Start(battle);
    }

    public Battle battle => gameplay.battle;

    /// <summary>Whether a script has been set.</summary>
    public bool hasScript => demoScript != null;

    /// <summary>How many times the script was shown completely.</summary>
    public int rounds { get; private set; }

    protected override bool partsTakePointer => false;

    /// <summary>Creates a match in which only scripts give orders. The hero of the first player has no skills. Can be called by any thread.</summary>
    public static BattleSetup Create(MapHeader map)
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var match = MatchRecords.AssignSeats(map, 1, parameters, new() { id = LocalPlayerIds.First }, seat: 0);
        match.connectedPlayers[0].user.hero.skills = [];
        return MatchFactory.Create(map, match, parameters) with { mode = Battle.Mode.Replay | Battle.Mode.NoHUD };
    }

    /// <summary>
    /// Does in advance what is slow the first time: paints the land, and runs the start of an invisible match. Can be called by any thread.
    /// </summary>
    /// <param name="width">The width of the component that will show the match.</param>
    public static void Prepare(Pictures pictures, BattleSetup match, float width)
    {
        GroundView.Prepare(pictures, match.mapHeader, match.map, width / SeenWidth);
        var battle = new Battle(match);
        battle.Load();
        Start(battle);
    }

    /// <param name="soon">Whether to skip the prelude, and to play the script's sound in the first round.</param>
    public void Play(IDemoScript demoScript, bool soon = false)
    {
        this.demoScript = demoScript;
        gameplay.alpha = 1;
        playsSound = soon;
        rounds = 0;
        start = soon ? demoScript.prelude : 0;
        Begin();
    }

    protected override void ArrangeParts()
    {
        var factor = float.Clamp(size.y / MinHeight, MinScale, 1);
        gameplay.scale = Vector2.one * factor;
        gameplay.Arrange(new(0, 0, size.x / factor, size.y / factor));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (window is { activeState: not ActiveState.Active } || !Application.isFocused) battle.Pause();
        else battle.Resume();
        if (battle.status != Battle.Status.Started || demoScript == null) return;
        var before = time;
        time += elapsed;
        if (time >= start + Length)
        {
            rounds++;
            Begin();
        }
        else if (demoScript.Advance(before, time) && playsSound)
        {
            playsSound = false;
            AudioManager.Play(demoScript.sound);
        }
    }

    /// <summary>Moves the camera to the position of the script's main event.</summary>
    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (demoScript?.place is { } cast) seen = Vector2.Lerp(seen, cast, 1 - MathF.Exp(-Speed * elapsed));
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
        battle.AdvanceTick(); // stores the first state, so that the match can be rewound to it
    }

    /// <summary>Starts a round of the script. Everything from the previous round is undone.</summary>
    private void Begin()
    {
        battle.network.RewindTo(0);
        demoScript!.Begin();
        battle.network.RewindTo((long)(start / Network.Module.ONE_TICK_TIME));
        (seen, time) = (demoScript.middle, start);
    }
}

/// <summary>What a <see cref="DemoMatch"/> shows in a loop.</summary>
public interface IDemoScript
{
    /// <summary>Seconds at the beginning that needn't be shown.</summary>
    float prelude { get; }

    /// <summary>The position that the camera shows first.</summary>
    Vector2 middle { get; }

    /// <summary>The position of the script's main event; null if the event hasn't happened.</summary>
    Vector2? place { get; }

    /// <summary>The sound of the main event.</summary>
    SoundId sound { get; }

    /// <summary>Called in the first tick of each round.</summary>
    void Begin();

    /// <summary>Does everything that is due between two times, in seconds of the match.</summary>
    /// <returns>Whether the main event has happened between these times.</returns>
    bool Advance(float from, float to);
}
