using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.UI;

namespace VL2.Gameplay.HUD;

/// <summary>The interface over a match. Presses outside of its parts reach the match.</summary>
public sealed partial class HUDScreen : Container
{
    /// <summary>How fast the view shifts when a new panel needs room at an edge, in stage units per second.</summary>
    private const float GlideSpeed = 30;

    private readonly BackButtonBehaviour back = new();
    private readonly List<DragTipComponent> dragTips = [];
    private readonly List<EmotionsComponent> emotions = [];
    private readonly List<PlayerNoticeComponent> notices = [];
    private readonly BuildingMenus menus;
    private PlaybackControls? playbackControls;

    public HUDScreen()
    {
        menus = new(this);
        lostGamepads = Add(new LostGamepads(this));
        letsPointerThrough = true;
    }

    public GameplayComponent gameplay { get; private set; } = null!;

    /// <summary>The players at this machine; empty for replays and spectators.</summary>
    internal IReadOnlyList<PlayerInput> playerInputs => gameplay.playerInputs;

    /// <summary>The first player at this machine; null for replays and spectators.</summary>
    internal PlayerInput? playerInput { get; private set; }

    internal LostGamepads lostGamepads { get; }

    /// <summary>Whether the match can't be paused, because other players would have to wait.</summary>
    internal bool neverPauses => !gameplay.battle.canPause;

    /// <summary>Whether windows for one player must not cover the map, because others at this machine continue to play.</summary>
    internal bool keepsMapVisible => playerInputs.Count > 1 && neverPauses && !gameplay.battle.session.isOffline;

    /// <summary>Lines of text with information that the players need at the moment.</summary>
    public HintComponent hints { get; private set; } = null!;

    /// <summary>Raised to open the menu of the match. The player is null in replays and for spectators.</summary>
    public event Action<PlayerInput?>? onMenu;

    /// <summary>Raised when a player uses a hotkey to open the menu, to restart the match or to give up.</summary>
    public event Action<PlayerInput, InputAction>? onAsked;

    /// <summary>Raised to leave the match.</summary>
    public event Action? onLeft;

    public void OnParametersPass(GameplayComponent gameplay) => (this.gameplay, playerInput) = (gameplay, gameplay.playerInput);

    public override void OnInit()
    {
        base.OnInit();
        hints = Get<HintComponent>()!;
        padPrompts = [.. FindAllInChildren<GamepadPromptsComponent>()];
        gameplay.hud = this;
        if (playerInput != null)
        {
            Add<Node>(isLesson ? new LessonController(this) : new BeginnerTasks(this));
            gameplay.layers.flat.Add(new HighlightView(gameplay));
            this.WhileShown(() => WindowInput.PointerUp += DeselectCard, () => WindowInput.PointerUp -= DeselectCard);
        }
        if (gameplay.replay == null) Add(new PlayerStatusMessages(this));
        Add(new RuleReminders(this));
        if (gameplay.battle.environment.toad is { } toad) Add(new ToadBurstMessage(this, toad));
        if (gameplay.battle.environment.scroller.isScripted) Add(new MultiscreenTaskReminders(this));
        if (gameplay.battle.map.bot.triggerInfo is not null) Add(new ScriptMessages(this));
        PlaceBetweenPanels();
        gameplay.camera.coveredAbove = coveredAbove;
        // a battle royale shows little of the map even without zoom
        if (countsDown && gameplay.battle.battleRoyal == null) gameplay.cameraFocus.ZoomOut();
    }

    /// <summary>Places notifications in the upper left corner.</summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => new(beside + Theme.smallGap, Theme.smallGap);

    /// <summary>The mouse wheel changes the share of units to send, even over most panels.</summary>
    public override bool OnScrolled(PointerEvent at, Vector2 turns) => gameplay.OnScrolled(at, turns);

    /// <summary>
    /// Passes a drag on to the match if it begins where a building menu covers one of the player's buildings. Drags that begin on an enabled button
    /// are ignored, because they may be unsteady clicks.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (WindowInput.FindAt(press.position) is not (BuildingMenuComponent or BuildingMenuItemComponent { interactable: false })) return false;
        if (!playerInput!.CanSendFrom(press) || !gameplay.OnPointerDown(press)) return false;
        gameplay.OnDragBegin(press, move);
        gameplay.OnDragged(move);
        return true;
    }

    public override void OnDragged(PointerEvent move) => gameplay.OnDragged(move);

    public override void OnDragEnd(PointerEvent release) => gameplay.OnDragEnd(release);

    public override void OnPointerCancelled(PointerEvent press) => gameplay.OnPointerCancelled(press);

    /// <summary>Passes keys on to the open panels. Enter also casts the selected card.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (gameplay.scrolling.Takes(key) || defeatedPanel?.OnKey(key, repeated) == true) return true;
        if (playbackControls != null) return playbackControls.OnKey(key, repeated);
        if (repeated) return false;
        return lesson?.OnKey(key) == true || (key == Key.Enter && playerInput?.skills.CastSkill() == true);
    }

    /// <summary>Passes the button on to the open panels. Also returns true for buttons that the first player's own gamepad input handles.</summary>
    public override bool OnPadButton(PadButton button)
        => defeatedPanel?.OnPadButton(button) == true || playbackControls?.OnPadButton(button) == true
        || playerInput?.joystick.layout.Takes(button) == true
        || lesson?.OnPadButton(button) == true
        || (keepsMapVisible && (button is PadButton.Start or PadButton.East || FindNotice(playerInput!)?.isAsking == true));

    /// <summary>Whether the lesson hides this part of the interface.</summary>
    internal bool IsHidden(InterfaceParts part) => !gameplay.isWatched && (gameplay.battle.tutorials.values.hidden & part) != 0;

    /// <summary>Only the first player's gamepad controls windows.</summary>
    public override bool IsControlledBy(Pad pad) => !pad.isTaken && !lostGamepads.IsFree(pad) && !lostGamepads.IsUnused(pad);

    public override void OnBackButtonAction()
    {
        base.OnBackButtonAction();
        if (playerInput == null || !GoBack(playerInput)) OnBackAction(playerInput);
    }

    /// <summary>Cancels the player's current action, or else closes the building menu or the row of emotions that they have opened.</summary>
    /// <returns>Whether there was anything to cancel or close.</returns>
    internal bool GoBack(PlayerInput playerInput) => playerInput.skills.DeselectCard() || playerInput.DropGesture() || menus.Close(playerInput.player)
        || emotions.Exists(row => row.player == playerInput.player && row.Close());

    /// <summary>Opens the menu of the match for the first player at this machine. Players can't open it after the end of the match.</summary>
    public void OnBackAction() => OnBackAction(playerInput);

    /// <param name="playerInput">The player who opens the menu; null for replays and spectators.</param>
    internal void OnBackAction(PlayerInput? playerInput)
    {
        if (!gameplay.isWatched && gameplay.battle.status is not (Battle.Status.Started or Battle.Status.WaitingForGameStart)) return;
        onMenu?.Invoke(playerInput);
    }

    /// <summary>
    /// Handles the gamepad button that opens the menu. If windows must not cover the map, the player is only asked whether they give up.
    /// </summary>
    internal void OnStart(PlayerInput playerInput)
    {
        if (!keepsMapVisible)
        {
            OnBackAction(playerInput);
            return;
        }
        CancelActions(playerInput);
        FindNotice(playerInput)?.Ask();
    }

    /// <summary>Reads the player's answer if they are asked whether they give up.</summary>
    /// <returns>Whether the player was being asked. If so, their buttons must have no other effect.</returns>
    internal bool ReadAnswer(PlayerInput playerInput)
    {
        if (FindNotice(playerInput) is not { isAsking: true } notice) return false;
        notice.ReadAnswer();
        return true;
    }

    internal void Leave() => onLeft?.Invoke();

    internal void Ask(PlayerInput playerInput, InputAction action) => onAsked?.Invoke(playerInput, action);

    /// <summary>The building whose menu the player has opened; null if there is none. Each player can have one menu open.</summary>
    public PointInfo? FindPointWithMenu(Player actor) => menus.FindPoint(actor);

    /// <summary>Opens the menu of a building, or closes the menu that the player has open.</summary>
    public void OnTogglePoint(Player actor, PointInfo point) => menus.Toggle(actor, point);

    /// <summary>Closes the player's building menu, unless a lesson waits for a choice in this menu.</summary>
    /// <returns>Whether a menu was open.</returns>
    public bool TryToHideBuildingMenu(Player actor) => menus.TryToHide(actor);

    /// <summary>Lets a defeated player watch the others.</summary>
    /// <param name="onLeft">Called when the player wants to stop watching.</param>
    /// <returns>Whether the player now watches the others.</returns>
    public bool WatchOthers(Action onLeft)
    {
        if (defeatedPanel == null || gameplay.battle.players.alivePlayers.Count() < 2) return false;
        CancelActions();
        defeatedPanel.left += onLeft;
        defeatedPanel.Show();
        return true;
    }

    /// <summary>Cancels the current actions of all players at this machine.</summary>
    internal void CancelActions()
    {
        foreach (var playerInput in playerInputs) CancelActions(playerInput);
    }

    internal void CancelActions(PlayerInput playerInput)
    {
        while (GoBack(playerInput)) { }
        playerInput.CancelActions();
    }

    /// <summary>Pauses the match when a player's gamepad is gone, and shows whose it is.</summary>
    internal void OnGamepadLost(PlayerInput playerInput)
    {
        OnBackAction(playerInput);
        if (WindowSystem.Current is { } menu && menu != this) // after the end of the match no menu opens, and there is nothing to pause
            WindowSystem.Show<LostGamepadsScreen>(box => box.OnParametersPass(lostGamepads, menu));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        PlaceBetweenPanels();
        lesson?.Follow();
        players.active = !IsHidden(InterfaceParts.PlayersBar);
        if (strength != null) strength.active = !IsHidden(InterfaceParts.Strength);
        foreach (var tip in dragTips) tip.Follow();
        foreach (var row in emotions) row.Follow();
        foreach (var notice in notices) notice.Follow();
        var (camera, step) = (gameplay.camera, GlideSpeed * elapsed);
        camera.coveredAbove += float.Clamp(coveredAbove - camera.coveredAbove, -step, step);
        camera.signHeight += float.Clamp(GameplayHUDComponent.Height + FindTaken(Align.End) - Strip - camera.signHeight, -step, step);
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(this);
    }

    /// <summary>Whether a notice is visible next to the player's panel.</summary>
    internal bool HasNotice(PlayerInput playerInput) => FindNotice(playerInput)?.isVisible == true;

    private PlayerNoticeComponent? FindNotice(PlayerInput playerInput) => notices.Find(notice => notice.playerInput == playerInput);

    /// <summary>Deselects the card after a right click on a panel. The match itself handles right clicks on the map.</summary>
    private void DeselectCard(PointerEvent release)
    {
        if (release.button == 1 && gameplay.isInFront && WindowInput.FindAt(release.position) != gameplay) playerInput!.skills.DeselectCard();
    }
}
