using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.UI;

namespace VL2.Gameplay.HUD;

/// <summary>Lies over a match and shows what the player needs for it. Presses beside its parts reach the match.</summary>
public sealed partial class HUDScreen : Container
{
    /// <summary>How fast the view glides when something new needs room at an edge, in units a second.</summary>
    private const float GlideSpeed = 30;

    private readonly BackButtonBehaviour back = new();
    private readonly List<DragTipComponent> dragTips = [];
    private readonly List<EmotionsComponent> emotions = [];
    private readonly List<OwnNoticeComponent> notices = [];
    private readonly BuildingMenus menus;
    private WatchControls? watchControls;

    public HUDScreen()
    {
        menus = new(this);
        lostGamepads = Add(new LostGamepads(this));
        letsPointerThrough = true;
    }

    public GameplayComponent gameplay { get; private set; } = null!;

    /// <summary>Those who play at this machine. Nobody where people only watch: then the parts that belong to playing are missing, too.</summary>
    internal IReadOnlyList<PlayerInput> people => gameplay.people;

    /// <summary>The first of the people at this machine; none where people only watch.</summary>
    internal PlayerInput? controls { get; private set; }

    internal LostGamepads lostGamepads { get; }

    /// <summary>Whether the match goes on below all windows. Then what somebody has to know stands beside their board.</summary>
    internal bool waitsForNobody => !gameplay.battle.canRest;

    /// <summary>Whether no window of one person may cover the land, since others here play on meanwhile.</summary>
    internal bool keepsLandFree => people.Count > 1 && waitsForNobody && !gameplay.battle.session.isOffline;

    /// <summary>Lines that say what the player should know at this moment.</summary>
    public HintComponent hints { get; private set; } = null!;

    /// <summary>Somebody wants to see the menu of the match. If nobody plays it isn't known who.</summary>
    public event Action<PlayerInput?>? onMenu;

    /// <summary>Somebody wants the menu of the match, or something in it: to begin anew, or to give up.</summary>
    public event Action<PlayerInput, InputAction>? onAsked;

    /// <summary>Somebody who only watches has seen enough.</summary>
    public event Action? onLeft;

    public void OnParametersPass(GameplayComponent gameplay) => (this.gameplay, controls) = (gameplay, gameplay.controls);

    public override void OnInit()
    {
        base.OnInit();
        hints = Get<HintComponent>()!;
        padHints = [.. FindAllDown<PadHints>()];
        gameplay.hud = this;
        if (controls != null)
        {
            Add<Node>(isLesson ? new LessonWatch(this) : new Homework(this));
            gameplay.layers.flat.Add(new HighlightView(gameplay));
            this.WhileShown(() => WindowInput.PointerUp += PutSkillAway, () => WindowInput.PointerUp -= PutSkillAway);
        }
        if (gameplay.replay == null) Add(new PlayersWatch(this));
        Add(new RuleNews(this));
        if (gameplay.battle.environment.toad is { } toad) Add(new ToadNews(this, toad));
        if (gameplay.battle.environment.scroller.isScripted) Add(new Journeys(this));
        if (gameplay.battle.map.bot.triggerInfo is not null) Add(new ScriptLines(this));
        PlaceBetweenBoards();
        gameplay.camera.coveredAbove = coveredAbove;
        if (countsDown && gameplay.battle.battleRoyal == null) gameplay.gaze.DrawBack(); // a frame of one's own is near enough
    }

    /// <summary>Notices lie in the corner that the boards leave free.</summary>
    public override Vector2? FindPlaceForNotice(Vector2 size) => new(beside + Theme.smallGap, Theme.smallGap);

    /// <summary>The wheel changes the share wherever it is turned.</summary>
    public override bool OnScrolled(PointerEvent at, Vector2 turns) => gameplay.OnScrolled(at, turns);

    /// <summary>
    /// A board keeps what is pressed on it. Only a drag from a building that stands under a menu is meant for the match, and closes that. Where the
    /// menu offers something, a hand that isn't steady may still want it.
    /// </summary>
    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (WindowInput.FindAt(press.position) is not (BuildingMenuComponent or BuildingMenuItemComponent { interactable: false })) return false;
        if (!controls!.CanSendFrom(press) || !gameplay.OnPointerDown(press)) return false;
        gameplay.OnDragBegin(press, move);
        gameplay.OnDragged(move);
        return true;
    }

    public override void OnDragged(PointerEvent move) => gameplay.OnDragged(move);

    public override void OnDragEnd(PointerEvent release) => gameplay.OnDragEnd(release);

    public override void OnPointerCancelled(PointerEvent press) => gameplay.OnPointerCancelled(press);

    /// <summary>Leads keys to what is open. What confirms everywhere also casts the skill in the player's hand.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        if (gameplay.look.Takes(key) || lookOn?.OnKey(key, repeated) == true) return true;
        if (watchControls != null) return watchControls.OnKey(key, repeated);
        if (repeated) return false;
        return lesson?.OnKey(key) == true || (key == Key.Enter && controls?.skills.CastSkill() == true);
    }

    /// <summary>Where the land stays free, the ways out of the match are no business of the windows: each person hears their own gamepad.</summary>
    public override bool OnPadButton(PadButton button)
        => lookOn?.OnPadButton(button) == true || watchControls?.OnPadButton(button) == true || controls?.joystick.layout.Takes(button) == true
        || lesson?.OnPadButton(button) == true
        || (keepsLandFree && (button is PadButton.Start or PadButton.East || FindNotice(controls!)?.isAsking == true));

    /// <summary>Whether a lesson has taken a part of the interface away, since it would only confuse.</summary>
    internal bool IsHidden(InterfaceParts part) => !gameplay.isWatched && (gameplay.battle.tutorials.values.hidden & part) != 0;

    /// <summary>Windows are led by the first person. Guests only lead what is theirs, and whoever takes a gamepad presses nothing with it.</summary>
    public override bool IsLedBy(Pad pad) => !pad.isTaken && !lostGamepads.IsFree(pad) && !lostGamepads.IsSpare(pad);

    public override void OnBackButtonAction()
    {
        base.OnBackButtonAction();
        if (controls == null || !GoBack(controls)) OnBackAction(controls);
    }

    /// <summary>The back key first takes back what somebody is about to do, and closes what they have opened over the match.</summary>
    /// <returns>Whether there was anything.</returns>
    internal bool GoBack(PlayerInput person) => person.skills.PutSkillAway() || person.DropGesture() || menus.Close(person.player)
        || emotions.Exists(row => row.player == person.player && row.Close());

    /// <summary>Asks for the menu of the match, for the first person here. Once the match has ended there is one only for those who watch.</summary>
    public void OnBackAction() => OnBackAction(controls);

    /// <param name="person">The person who has asked for the menu, if anybody plays.</param>
    internal void OnBackAction(PlayerInput? person)
    {
        if (!gameplay.isWatched && gameplay.battle.status is not (Battle.Status.Started or Battle.Status.WaitingForGameStart)) return;
        onMenu?.Invoke(person);
    }

    /// <summary>
    /// Somebody has pressed the button of their gamepad that leads to the menu. Where the land stays free, they are only asked whether they give up.
    /// </summary>
    internal void OnStart(PlayerInput person)
    {
        if (!keepsLandFree)
        {
            OnBackAction(person);
            return;
        }
        LetGo(person);
        FindNotice(person)?.Ask();
    }

    /// <summary>Lets somebody answer who is asked whether they give up.</summary>
    /// <returns>Whether they are asked, so that their gamepad does nothing else.</returns>
    internal bool HearAnswer(PlayerInput person)
    {
        if (FindNotice(person) is not { isAsking: true } notice) return false;
        notice.Hear();
        return true;
    }

    internal void Leave() => onLeft?.Invoke();

    internal void Ask(PlayerInput person, InputAction action) => onAsked?.Invoke(person, action);

    /// <summary>The building whose menu somebody has opened. Each person can have one menu open.</summary>
    public PointInfo? FindPointWithMenu(Player actor) => menus.FindPoint(actor);

    /// <summary>Opens the menu of the player's building, or closes it.</summary>
    public void OnTogglePoint(Player actor, PointInfo point) => menus.Toggle(actor, point);

    /// <summary>A menu in which a lesson waits for the player's choice stays open.</summary>
    /// <returns>Whether a menu was open. Then the press that closes it does nothing else.</returns>
    public bool TryToHideBuildingMenu(Player actor) => menus.TryToHide(actor);

    /// <summary>The player is beaten, and can watch the others.</summary>
    /// <param name="onLeft">Called when the player has seen enough.</param>
    /// <returns>False where there is nothing more to see.</returns>
    public bool LookOn(Action onLeft)
    {
        if (lookOn == null || gameplay.battle.players.alivePlayers.Count() < 2) return false;
        LetGo();
        lookOn.left += onLeft;
        lookOn.Show();
        return true;
    }

    /// <summary>No order counts for a while, so whatever people have begun ends.</summary>
    internal void LetGo()
    {
        foreach (var person in people) LetGo(person);
    }

    internal void LetGo(PlayerInput person)
    {
        while (GoBack(person)) { }
        person.LetGo();
    }

    /// <summary>Somebody's gamepad is gone: the match waits, and says for whom.</summary>
    internal void OnGamepadLost(PlayerInput person)
    {
        OnBackAction(person);
        if (WindowSystem.Current is { } menu && menu != this) // else the match is over
            WindowSystem.Show<LostGamepadsScreen>(box => box.OnParametersPass(lostGamepads, menu));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        PlaceBetweenBoards();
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

    /// <summary>Whether a notice lies at somebody's board, and says what their buttons do.</summary>
    internal bool HasNotice(PlayerInput person) => FindNotice(person)?.isVisible == true;

    private OwnNoticeComponent? FindNotice(PlayerInput person) => notices.Find(notice => notice.person == person);

    /// <summary>Boards keep for themselves what is pressed on them, but a right click there puts a skill away as anywhere else.</summary>
    private void PutSkillAway(PointerEvent release)
    {
        if (release.button == 1 && gameplay.isInFront && WindowInput.FindAt(release.position) != gameplay) controls!.skills.PutSkillAway();
    }
}
