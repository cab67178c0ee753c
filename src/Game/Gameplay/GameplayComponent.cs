using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Scene;
using VL2.Gameplay.Scene.Creatures;
using VL2.Gameplay.Scene.Effects;
using VL2.Gameplay.Scene.Grass;
using VL2.Gameplay.Scene.Orders;
using VL2.Gameplay.Scene.Skills;
using VL2.Gameplay.Scene.Sounds;
using VL2.Gameplay.Scene.Units;
using VL2.Gameplay.Scene.Walls;
using VL2.Gameplay.Scene.Weather;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Views.Ground;

namespace VL2.Gameplay;

/// <summary>Runs a match and displays it. In each frame it first advances the match and then updates the views.</summary>
public sealed partial class GameplayComponent : WindowComponent
{
    /// <summary>If the match moves by more ticks than this in one frame (about a second), it counts as a jump in time.</summary>
    private const int MaxShownTicks = 30;

    private readonly MatchServerLink? link;

    /// <param name="link">The connection to the match server; null for a match that runs only on this machine.</param>
    public GameplayComponent(Pictures pictures, BattleSetup setup, MatchServerLink? link = null)
    {
        (this.pictures, this.link) = (pictures, link);
        var land = setup.map.ApplySeasonAndLight(setup.mapHeader, setup.startParameters);
        camera = Add(new MapCamera(pictures, setup.mapHeader, land) { signHeight = GameplayHUDComponent.Height });
        camera.world.Add(new Outskirts(camera)); // added before the layers, so that the night darkens it, too
        layers = new(camera, Add(new Stage.Scene.Node { name = "signs", sortsByDepth = true }));
        battle = new Battle(setup, new LocalBattleView(this).Describe(link)); // this also creates modules that add their views to the layers
        perception = new(battle);
        battle.Load();
        camera.isFramed = battle.battleRoyal != null;
        perception.frame.Update(0);
        (scrolling, cameraFocus) = (new(this), new(camera));
        scrolling.LookHome();
        camera.shift = FindScreen();
        layers.above.Add(new Ambience(pictures, camera));
        buildingEffects = new(layers.flat, layers.above);
        points = battle.gameplay.points.ConvertAll(info => layers.standing.Add(new Point(this, info)));
        if (battle.environment.scroller.isScripted) Add(new ObjectiveMarkers(this));
        Add(new CreaturesView(this));
        Add(new MovingSceneryView(this));
        layers.standing.Add(new WallsView(this));
        units = layers.above.Add(new UnitsView(this));
        layers.above.Add(new SkillsView(this));
        if (battle.environment.autoSkills.skills.Count > 0) layers.above.Add(new WanderingSkillRoutes(this));
        if (battle.grassModule.hasGrass) layers.above.Add(new GrassView(this));
        layers.above.Add(new WeatherView(this));
        foreach (var playerInput in playerInputs) layers.above.Add(new AimingView(this, playerInput));
        orders = layers.above.Add(new OrdersView(this));
        if (isWatched) layers.above.Add(new SpectatorOrdersView(this));
        raids = layers.above.Add(new RaidWarnings(this));
        layers.flat.Add(new TowerRanges(this));
        layers.above.Add(new MoraleTipsComponent(this));
        foreach (var player in battle.players.players) layers.signs.Add(new EmotionBubble(this, player));
        if (!battle.HasMode(Battle.Mode.NoHUD)) // matches without an interface are silent
        {
            adaptiveMusic = Add(new AdaptiveMusic(this));
            Add(new MarchSounds(this));
            Add(new ArrivalSounds(this));
            Add(new DefeatSounds(this));
        }
        if (battle.winterModule.hasSnow) Add(new SnowTracks(this));
        if (actor != null && !isWatched && !battle.HasMode(Battle.Mode.NoHUD)) screenshots = Add(new ScreenshotsModule(this)); // last, to capture all
    }

    public Pictures pictures { get; }
    public Battle battle { get; }
    public LocalPlayersPerception perception { get; }
    public MapCamera camera { get; }
    public Layers layers { get; }

    public CameraScrolling scrolling { get; }

    public CameraFocus cameraFocus { get; }

    /// <summary>The buildings by their index.</summary>
    public IReadOnlyList<Point> points { get; }

    public BuildingEffects buildingEffects { get; }

    public UnitsView units { get; }

    public OrdersView orders { get; }

    public RaidWarnings raids { get; }

    /// <summary>Adapts the music to the match; null in matches without sound.</summary>
    internal AdaptiveMusic? adaptiveMusic { get; }

    /// <summary>Takes screenshots of the best moments; null if nobody plays at this machine.</summary>
    public ScreenshotsModule? screenshots { get; }

    /// <summary>The interface over the match; null before it opens, and in matches without an interface.</summary>
    public HUDScreen? hud { get; set; }

    /// <summary>Shows what the giant says; null on maps without him.</summary>
    internal GorvakSpeech? giantSpeech { get; set; }

    /// <summary>Controls the playback of a recorded match; null in other matches.</summary>
    public Replay? replay { get; set; }

    /// <summary>
    /// The id of the player whose view is shown first in a replay or to a spectator. It matters only in a battle royale, where each player sees a
    /// different part of the map.
    /// </summary>
    public long friend
    {
        init
        {
            if (battle.battleRoyal != null && Array.Find(battle.players.players, player => player.userInfo?.id == value) is { } found)
                perception.frame.Begin(found);
        }
    }

    /// <summary>
    /// Whether the match has jumped in time since the previous frame, for example in a replay. The views then show the new state without effects.
    /// </summary>
    public bool hasSkipped { get; private set; }

    /// <summary>The number of spectators.</summary>
    public int spectators => link?.spectators ?? 0;

    /// <summary>Whether the match is only watched: a replay, or a live match for a spectator.</summary>
    public bool isWatched => battle.HasMode(Battle.Mode.Replay | Battle.Mode.Spectator);

    public override bool isOpaque => true;

    /// <summary>The first human player at this machine, or the first player that a replay shows; null if there is none.</summary>
    public Player? actor => battle.players.firstLocalPlayerNotBot;

    /// <summary>The player from whose point of view the match is seen.</summary>
    public Player viewer => actor ?? battle.players.players[0];

    /// <summary>
    /// Whether the player plays at this machine. In replays and for spectators, whether the match is shown from the view of this player.
    /// </summary>
    public bool IsOwn(Player player) => Array.IndexOf(battle.players.localPlayers, player) >= 0;

    /// <summary>
    /// Whether a player is allied with all players at this machine, but not one of them. Always false in replays and for spectators.
    /// </summary>
    public bool IsAlly(Player other)
    {
        if (isWatched || actor == null || other.isLocalNotBot) return false;
        foreach (var player in battle.players.localPlayers)
            if (!battle.players.InAlliance(other, player)) return false;
        return true;
    }

    /// <summary>Plays a sound if it can be heard at this machine.</summary>
    /// <param name="player">The player who causes the sound, if any.</param>
    public void PlaySound(SoundId sound, Player? player, Vector2? position)
    {
        if (perception.IsHeard(player, position)) AudioManager.Play(sound, player, position);
    }

    public override void OnInit()
    {
        base.OnInit();
        Application.FocusChanged += OnFocusChanged;
    }

    /// <summary>Also fits the camera here, because the layout can change the size after the update.</summary>
    protected override void ArrangeParts() => camera.Fit(size);

    /// <summary>Runs the match's ticks. The views are children of this component, so they are updated afterwards.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        perception.frame.Update(elapsed);
        scrolling.Update(elapsed);
        var glide = float.Clamp((cameraFocus.pace ?? battle.parameters.world.multiscreenMovementSmooth) * elapsed, 0, 1);
        cameraFocus.Update(elapsed);
        camera.shift = Vector2.Lerp(camera.shift, FindScreen(), glide);
        camera.Fit(size);
        if (adaptiveMusic != null) AudioManager.listener = camera.center;
        var shownTick = battle.tick;
        replay?.Update();
        link?.Update();
        battle.clock.UpdateTick();
        hasSkipped = replay?.hasJumped == true || long.Abs(battle.tick - shownTick) > MaxShownTicks;
        if (hasSkipped && adaptiveMusic != null) AudioManager.MuteFrame();
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        battle.clock.LateUpdate(elapsed);
    }

    public override void OnDeinit(Action? callback)
    {
        replay?.Close();
        link?.Close();
        battle.Unload();
        base.OnDeinit(callback);
    }

    protected override void OnDestroyed()
    {
        Application.FocusChanged -= OnFocusChanged;
        base.OnDestroyed();
    }

    /// <summary>The value towards which <see cref="MapCamera.shift"/> moves.</summary>
    private Vector2 FindScreen()
    {
        if (cameraFocus.place is { } position) return position - camera.middle;
        return perception.frame.place?.position ?? scrolling.shift - battle.multiscreen.offset;
    }
}
