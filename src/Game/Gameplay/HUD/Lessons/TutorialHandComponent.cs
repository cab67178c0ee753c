using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Scene.Orders;

namespace VL2.Gameplay.HUD;

/// <summary>An animated hand that repeatedly shows what the player could do next. It pauses while the player does something.</summary>
internal sealed class TutorialHandComponent(HUDScreen hud) : WindowComponent
{
    private const float HandSize = 64, MouseSize = 44, FirstPause = 0.8f, Pause = 0.9f, PauseAfterPlayer = 2, Hesitation = 4.5f, LongPause = 15;

    /// <summary>
    /// After the hand has shown a move this many times, there is a long pause, because the player probably wants to do something else. Moves that
    /// send units have no long pause.
    /// </summary>
    private const int Insistence = 4;

    /// <summary>Seconds after the hand has appeared at which it presses, starts to move, arrives, releases, and disappears.</summary>
    private const float PressTime = 0.35f, LeaveTime = 0.5f, ArrivalTime = 1.4f, ReleaseTime = 1.6f, EndTime = 1.9f;

    /// <summary>Seconds after the hand has appeared at which a double press releases for the first time, and presses again.</summary>
    private const float FirstRelease = 0.6f, SecondPress = 0.8f;

    private readonly PlayerInput playerInput = hud.playerInput!;
    private float time = -FirstPause;
    private TutorialHandMove? move;
    private PointInfo? menu;
    private DirectionVisualizerComponent? arrow;
    private FingerTip? last;
    private int timesShown;

    /// <summary>What the hand shows while no lesson controls it; null for nothing.</summary>
    public FingerTip? tip { get; set; }

    public override string? description => time < 0 || move == null ? null : $"finger {move.meaning}";

    private Battle battle => hud.gameplay.battle;

    private FingerTip? wanted => battle.tutorials.finger ?? tip;

    private bool isPlayerBusy => playerInput.gesture != null || playerInput.skills.aim != null || !hud.gameplay.isInFront
        || (playerInput.pointWithMenu != null && wanted?.task != FingerTask.Convert);

    /// <summary>
    /// Seconds for which the hand pauses after the player has done something. Players who have sent an army before get more time for the next one,
    /// because they may only be looking for a target.
    /// </summary>
    private float pauseAfterPlayer => CompletedBeginnerTasks.Has(FingerTask.Send) && wanted?.task == FingerTask.Send ? Hesitation : PauseAfterPlayer;

    private bool isPressed => time is > PressTime and < ReleaseTime && !(move!.isDoublePress && time is > FirstRelease and < SecondPress);

    private Vector2 place => move == null ? default
        : Vector2.Lerp(move.from(), move.to(), Ease.InOutCubic(float.Clamp((time - LeaveTime) / (ArrivalTime - LeaveTime), 0, 1)));

    /// <summary>The areas of the screen through which the hand moves. They stay the same while the hand pauses.</summary>
    public IReadOnlyList<Rect> places { get; private set; } = [];

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (playerInput.pointWithMenu != menu) Rest(0); // a menu has opened or closed, so the current move no longer fits
        menu = playerInput.pointWithMenu;
        if (wanted != last)
        {
            last = wanted;
            timesShown = 0;
            time = MathF.Max(time, -FirstPause);
            places = [];
        }
        if (wanted == null || battle.status != Battle.Status.Started || playerInput.player.values.ended || isPlayerBusy)
        {
            Rest(isPlayerBusy ? pauseAfterPlayer : FirstPause);
            return;
        }
        time += elapsed;
        if (time < 0) return;
        if (move == null)
        {
            move = TutorialHandMove.Find(hud, playerInput, wanted!);
            if (move != null) places = FindPlaces(move);
        }
        if (move == null) Rest(Pause);
        else if (time >= EndTime) Rest(++timesShown % Insistence == 0 && wanted!.task != FingerTask.Send ? LongPause : Pause);
        else DrawOrder(move);
    }

    protected override void Draw(Painter painter)
    {
        if (move == null || time < 0 || playerInput.device == InputDevice.Gamepad) return;
        var alpha = float.Clamp(MathF.Min(time / PressTime, (EndTime - time) / (EndTime - ReleaseTime)), 0, 1);
        var (at, color) = (place, Color.white.WithAlpha(alpha));
        painter.Push(Transform2D.From(at, Vector2.one, FindAngle(at)));
        if (move.isOtherButton && playerInput.device == InputDevice.Mouse)
            painter.Draw(painter.pictures.Get("cursor/right-button"), new(HandSize * 0.8f, 0, MouseSize, MouseSize), color, Color.white);
        painter.Draw(painter.pictures.Get(isPressed ? "cursor/press" : "cursor/hand"), new(0, 0, HandSize, HandSize), color, Color.white);
        painter.Pop();
    }

    /// <summary>
    /// The angle in degrees by which the hand turns around its fingertip. At the bottom of the screen the hand points down from above, because it
    /// would otherwise be cut off.
    /// </summary>
    private float FindAngle(Vector2 tip) => -90 * float.Clamp((tip.y + HandSize - size.y) / (HandSize / 2), 0, 1);

    /// <summary>For an order to send units, shows the arrow that players also see when they drag from a village to a target.</summary>
    private void DrawOrder(TutorialHandMove move)
    {
        if (time >= ReleaseTime) arrow?.Send();
        if (move.village == null || time is < LeaveTime or >= ReleaseTime) return;
        arrow ??= hud.gameplay.layers.above.Add(new DirectionVisualizerComponent(hud.gameplay, playerInput.player, move.village));
        var hasArrived = time >= ArrivalTime;
        arrow.ShowArrow(hasArrived ? move.target!.position : hud.gameplay.ScreenToWorld(place), hasArrived ? move.target : null);
    }

    private Rect[] FindPlaces(TutorialHandMove move)
    {
        var (from, to) = (move.from(), move.to());
        var steps = 1 + (int)(Vector2.Distance(from, to) / HandSize);
        return [.. Enumerable.Range(0, steps + 1).Select(step => Vector2.Lerp(from, to, (float)step / steps))
            .Select(tip => new Rect(tip.x, MathF.Min(tip.y, size.y - HandSize), HandSize, HandSize))];
    }

    private void Rest(float pause)
    {
        if (time < ReleaseTime) arrow?.HideArrow();
        move = null;
        arrow = null;
        time = MathF.Min(time, -pause);
    }
}
