using KX;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Summary;

namespace VL2.Gameplay.HUD;

public sealed partial class HUDScreen
{
    /// <summary>
    /// Actions that place components on the screen. They run again when the space for these components changes, for example when the player enlarges
    /// the interface or picks up a gamepad.
    /// </summary>
    private readonly List<Action> placings = [];
    private (float scale, float width, float above, float below, float speech) placedFor;
    private float usuallyBelowPlayers;

    /// <summary>The height that the tip about a selected card leaves free for the card's key prompt.</summary>
    internal const float KeyHeight = 24;

    /// <summary>
    /// The largest factor by which panels and icons over the map grow when the player enlarges the interface. It is limited because they hide the
    /// map.
    /// </summary>
    internal const float MaxGrowth = 1.25f;

    private const float PlayersHeight = 83, SkillsHeight = 20, RulesHeight = 44;

    /// <summary>The panels in the corners; null unless several players share the screen.</summary>
    private PlayerCornersComponent? corners;

    private GamepadPromptsComponent[] padPrompts = [];
    private PlayersBarComponent players = null!;
    private VictoryProgressComponent modes = null!;
    private TipStatComponent? strength;

    /// <summary>The panel with the lesson's texts; null if the player gets no lesson.</summary>
    private LessonComponent? lesson;

    /// <summary>The y coordinate at which the players bar and the cards below it end.</summary>
    internal float belowPlayers => usuallyBelowPlayers * WindowSystem.usualScale;

    /// <summary>The top of the area in which the player's hero speaks, below the players bar and the scores.</summary>
    internal float speechTop
    {
        get
        {
            if (rules.hasBoard) return belowPlayers + rulesHeight;
            return IsHidden(InterfaceParts.PlayersBar) ? Theme.smallGap : belowPlayers;
        }
    }

    /// <summary>The panel that explains the goal of the match.</summary>
    internal GoalPanel goal { get; private set; } = null!;

    internal RoadGrid roadGrid => field ??= new(gameplay);
    internal LandmarkAreas landmarkAreas => field ??= new(gameplay);

    /// <summary>The panel for a defeated player who watches the others; null except in a battle royale with one player at this machine.</summary>
    internal WatchAfterDefeatComponent? defeatedPanel { get; private set; }

    /// <summary>The animated hand that shows the player what they could do.</summary>
    internal TutorialHandComponent? hand { get; private set; }

    /// <summary>The area of the players bar with everything that hangs from it.</summary>
    internal Rect playersPlace => players.active ? players.placeOnStage with { height = belowPlayers } : default;

    /// <summary>
    /// The area of the screen without the strips for the players' panels: at the bottom and, if more than two players share the screen, at the top.
    /// </summary>
    internal Rect landPlace => playerInputs.Count > 2 ? new(0, Strip, size.x, size.y - 2 * Strip) : new(0, 0, size.x, size.y - Strip);

    private static float Strip => BottomBarComponent.Height;

    private static float beside => WideScreenLayout.Beside;

    private static float rulesHeight => RulesHeight * WindowSystem.GetLimitedScale(MaxGrowth);

    private float coveredAbove => MathF.Max(MathF.Max(lesson?.lowestEdge ?? 0, FindTaken(Align.Start)),
        belowPlayers + (showsRules ? MathF.Max(rulesHeight, modes.size.y * modes.scale.y) : 0));

    /// <summary>Whether score panels need room below the players bar.</summary>
    private bool showsRules => rules.hasBoard || countsBuildings || gameplay.battle.suddenDeathModule?.IsSuddenDeath() == true;

    /// <summary>Whether the number of buildings of each side is shown from the start, because sudden death comes early on this map.</summary>
    internal bool countsBuildings => rules.suddenDeath && gameplay.battle.suddenDeathModule != null;

    private WinModeInfo rules => field ??= WinModeInfo.Find(gameplay.battle.parameters.common.winMode, gameplay.battle.mapHeader);

    private bool isLesson => gameplay.battle.tutorials.isRunning;

    /// <summary>Whether there is a countdown in which the players can look around.</summary>
    private bool countsDown => gameplay.battle.clock.GetSecondsToStart() > 0;

    /// <summary>The heights that panels usually cover at the bottom and at the top of the screen when a match on this map begins.</summary>
    internal static (float below, float above) FindCovered(MapHeader map)
        => (Strip, PlayersHeight * WindowSystem.usualScale + (WinModeInfo.Find(map.defaultMode, map).hasBoard ? rulesHeight : 0));

    /// <summary>The lower edge of the players bar, a player's panel or the scores at this x; 0 if there are none.</summary>
    internal float FindUpperEdge(float x)
    {
        var edge = x > playersPlace.xMin && x < playersPlace.xMax ? playersPlace.yMax : corners?.FindUpperEdge(x) ?? 0;
        return rulesPlace is { } rules && x > rules.xMin && x < rules.xMax ? rules.yMax : edge;
    }

    /// <summary>The area of the panels that show the scores; null while there are none.</summary>
    internal Rect? rulesPlace => modes.taken;

    protected override void BuildLayout(UiBuilder ui)
    {
        if (gameplay.battle.map.environment.enableVignette) ui.Root(new VignetteComponent());
        players = new PlayersBarComponent(gameplay.battle, gameplay.perception.frame, isNarrow: playerInputs.Count > 2);
        usuallyBelowPlayers = PlayersHeight + (players.showsSkills ? SkillsHeight : 0);
        modes = ui.Root(new VictoryProgressComponent(this).Align(Align.Stretch, Align.Start));
        KeepPlaced(() => modes.Margin((Theme.gap, belowPlayers, Theme.gap, Strip)));
        ui.Root(new SuddenDeathComponent(this));
        ui.Root(new HintComponent(this));
        ui.Root(new NetworkConnection(this));
        ui.Root(players).Align(Align.Center, Align.Start);
        ui.Root(new MapIconTooltips(gameplay));
        if (gameplay.scrolling.isPossible || gameplay.battle.battleRoyal != null)
        {
            var minimap = new MinimapComponent(gameplay, players);
            ui.Root(minimap.Size(minimap.width, minimap.height)).Align(Align.Start, Align.Start);
            KeepPlaced(() => minimap.Margin((beside + Theme.smallGap, Theme.smallGap, Theme.smallGap, Theme.smallGap)));
        }
        if (gameplay.scrolling.isPossible)
        {
            var arrows = ui.Root(new ScrollArrowsComponent(gameplay));
            KeepPlaced(() => arrows.Margin((Theme.smallGap, belowPlayers, Theme.smallGap, Strip)));
        }
        if (playerInputs is [var alone]) BuildForOne(ui, alone);
        if (gameplay.replay is { } replay)
            BuildToWatch(ui, new ReplayComponent(gameplay.battle, replay), () => replay.isAtEnd ? replay.result : null);
        else if (gameplay.battle.HasMode(Battle.Mode.Spectator))
        {
            var end = Add(new SpectatedMatchEnd(this));
            BuildToWatch(ui, new SpectatorComponent(gameplay.battle), () => end.match);
        }
        else if (playerInputs.Count > 1)
        {
            corners = ui.Root(new PlayerCornersComponent(this, players));
            KeepPlaced(() => corners.Margin((beside, 0)));
        }
        else
        {
            var strip = ui.Root(new BottomBarComponent(this)).Align(Align.Stretch, Align.End);
            KeepPlaced(() => strip.Margin((beside, 0)));
            defeatedPanel = strip.defeatedPanel;
        }
        foreach (var person in playerInputs) BuildForEach(ui, person);
        goal = ui.Root(new GoalPanel(this, countsDown) { showOnStart = !isLesson && (countsDown || playerInputs.Count > 0) });
        if (playerInput == null) return;
        if (isLesson)
        {
            lesson = ui.Root(new LessonComponent(this, playerInput.player)).Align(Align.Center, Align.Start);
            KeepPlaced(() => lesson.Margin((Theme.gap, speechTop, Theme.gap, 0)));
        }
        hand = ui.Root(new TutorialHandComponent(this));
    }

    /// <param name="time">The component that shows the time of the match.</param>
    /// <param name="findEnd">Returns the finished match; null while it is running.</param>
    private void BuildToWatch(UiBuilder ui, WindowComponent time, Func<PlayedMatch?> findEnd)
    {
        var end = ui.Root(new WatchedMatchResultComponent(findEnd));
        KeepPlaced(() => end.Margin((Theme.gap, belowPlayers + Theme.smallGap, Theme.gap, Strip + Theme.gap)));
        playbackControls = ui.Root(new PlaybackControls(gameplay.battle, new(this, time))).Align(Align.Stretch, Align.End);
        KeepPlaced(() => playbackControls.Margin((beside + Theme.gap, 0)));
    }

    /// <summary>Adds panels for which there is no room when several players share the screen.</summary>
    private void BuildForOne(UiBuilder ui, PlayerInput playerInput)
    {
        if (gameplay.battle.setup.startParameters.manualMorale)
        {
            var morale = ui.Root(new PlayerManualMoraleUpgradeComponent(playerInput)).Padding((WoodenPanelComponent.Hidden, 8, 8, 12))
                .Align(Align.Start, Align.Center);
            KeepPlaced(() => morale.Margin((beside + 8 - WoodenPanelComponent.Hidden, belowPlayers, 0, Strip + Theme.smallGap)));
        }
        strength = ui.Root(new TipStatComponent(playerInput.player)).Align(Align.End, Align.End);
        var attack = ui.Root(new AttackParametersPanelComponent(this, playerInput));
        KeepPlaced(() => strength.Margin((0, 0, beside + Theme.gap, Strip + 8)));
        KeepPlaced(() => attack.Padding((Theme.gap, belowPlayers, Theme.gap, Strip + Theme.smallGap)));
    }

    /// <summary>Adds the components that each player at this machine has separately.</summary>
    private void BuildForEach(UiBuilder ui, PlayerInput playerInput)
    {
        var (side, edge) = FindCorner(playerInput);
        var tip = ui.Root(new DragTipComponent(this, playerInput)).Align(side, edge);
        var menu = ui.Root(new BuildingMenuComponent(gameplay.camera, playerInput, side, edge));
        dragTips.Add(tip);
        menus.Add(menu);
        KeepPlaced(() => tip.Margin((beside + Theme.gap, Strip + KeyHeight)));
        KeepPlaced(() => menu.Margin(
            (Theme.smallGap, FindMenuTop() + Theme.smallGap, Theme.smallGap, FindMenuEdge(Align.End) + Theme.smallGap)));
        if (neverPauses)
        {
            var notice = ui.Root(new PlayerNoticeComponent(playerInput, lostGamepads)).Align(side, edge);
            notices.Add(notice);
            KeepPlaced(() => notice.Margin((beside + Theme.smallGap, Strip + Theme.gap)));
        }
        if (FindInChildren<HeroInfoComponent>(portrait => portrait.player == playerInput.player) is not { } portrait) return;
        var faces = ui.Root(new EmotionsComponent(playerInput, portrait, edge));
        emotions.Add(faces);
        KeepPlaced(() => faces.Margin((Theme.smallGap, Strip + Theme.gap)));
    }

    /// <summary>The lowest edge that the lesson's texts have reached so far; 0 while no text is visible.</summary>
    private float speechEdge => lesson is { isVisible: true } ? lesson.lowestEdge : 0;

    /// <summary>The top of the area for building menus. In a low window, the menus may cover the players bar, because they need the height.</summary>
    private float FindMenuTop()
    {
        if (playerInputs.Count > 2) return FindMenuEdge(Align.Start); // some players have their panels at the upper edge
        return MathF.Max(speechEdge, WindowSystem.isScreenLow ? 0 : belowPlayers);
    }

    /// <summary>The least distance of building menus from an edge with panels. In a low window, the menus may cover the gamepad prompts.</summary>
    private float FindMenuEdge(Align edge) => WindowSystem.isScreenLow ? Strip : FindTaken(edge);

    private void KeepPlaced(Action place)
    {
        placings.Add(place);
        place();
    }

    private void PlaceBetweenPanels()
    {
        var now = (WindowSystem.usualScale, WindowSystem.screen.width, FindTaken(Align.Start), FindTaken(Align.End), speechEdge);
        if (placedFor == now) return;
        placedFor = now;
        gameplay.camera.covered = Strip;
        foreach (var place in placings) place();
    }

    /// <summary>Whether a row over the map currently shows what the buttons of this player's gamepad do.</summary>
    internal bool NamesButtonsOf(PlayerInput playerInput)
        => Array.Exists(padPrompts, prompts => prompts.playerInput == playerInput && prompts.row != null);

    /// <summary>The height of the panels at an edge of the screen, plus the room that a row of gamepad prompts needs.</summary>
    private float FindTaken(Align edge)
    {
        var reach = 0f;
        foreach (var prompts in padPrompts) // several times per frame, so without allocations
            if (prompts.edge == edge) reach = MathF.Max(reach, prompts.reach);
        return Strip + reach;
    }

    /// <summary>The player's part of the screen. Tips that concern only this player are shown there.</summary>
    internal Rect FindPart(PlayerInput playerInput)
    {
        var (part, (side, edge)) = (landPlace, FindCorner(playerInput));
        if (side == Align.Center) return part;
        var middle = part.center;
        part = part with { x = side == Align.End ? middle.x : 0, width = middle.x };
        if (playerInputs.Count == 2) return part;
        return part with { y = edge == Align.End ? middle.y : part.y, height = part.height / 2 };
    }

    /// <summary>The edges of the screen at which the player's panels are. For a single player they are in the middle of the lower edge.</summary>
    internal (Align side, Align edge) FindCorner(PlayerInput playerInput) => corners?.FindCorner(playerInput) ?? (Align.Center, Align.End);
}
