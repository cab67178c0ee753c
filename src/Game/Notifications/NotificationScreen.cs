using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Windows;
using VL2.UI;

namespace VL2.Notifications;

/// <summary>
/// A small window with a notification, above the current screen. Just after it has appeared, and during a battle, presses go to the screen below, so
/// that the notification doesn't get in the way.
/// </summary>
public sealed class NotificationScreen : Container
{
    /// <summary>The distance by which the window must be pushed to close it, relative to the window's width.</summary>
    private const float FarEnough = 0.5f;

    /// <summary>The width during a battle, where the window is beside the HUD panels.</summary>
    private const float WidthInBattle = 280;

    private NotificationBase notification = null!;
    private bool isInBattle, isHeld;
    private Spring shift = new(0);
    private float age, left, dragged;

    /// <summary>The position. It changes smoothly when the current page has room in another place.</summary>
    private Spring x, y;

    /// <summary>The screen size for which the position was calculated.</summary>
    private Rect screen;

    public NotificationScreen() => isOverlay = letsPointerThrough = true;

    protected override bool showsPrompts => false;

    /// <summary>Whether the window stays open when its time is over, because its question can still be answered.</summary>
    private bool waits
        => !isInBattle && notification is NotificationAcceptable { lifetimeMax: < float.PositiveInfinity } && !NotificationsManager.hasMore;

    protected override bool partsTakePointer => base.partsTakePointer && !letsPointerThrough;

    /// <summary>Whether a notification can appear above the current screen now.</summary>
    public static bool CanAppear(bool isLowPriority)
        => !Loader.isShown && WindowSystem.Current is Container below && below.FindPlaceForNotice(default) != null
            && (!isLowPriority || below is { state: WindowState.Shown, allowsLowPriority: true });

    public void OnParametersPass(NotificationBase notification, bool isInBattle = false)
    {
        this.notification = notification;
        this.isInBattle = isInBattle;
        left = notification.timeToRead;
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        motion.Hop();
        notification.OnShown();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (!letsPointerThrough) WindowInput.IgnoreClicksAt(placeOnStage);
    }

    public override void OnHideEnd()
    {
        base.OnHideEnd();
        NotificationsManager.Postpone(notification);
    }

    public override bool OnPointerDown(PointerEvent press) => isHeld = true;

    public override void OnPointerUp(PointerEvent release) => isHeld = false;

    public override void OnPointerCancelled(PointerEvent press) => isHeld = false;

    /// <summary>
    /// Closes the notification when it is pressed, and opens the related page if there is one. A question stays open, because it must be answered
    /// with its buttons.
    /// </summary>
    public override bool OnPointerClicked(PointerEvent click)
    {
        if (notification is NotificationAcceptable || state != WindowState.Shown) return true;
        Hide();
        notification.OnPressed();
        return true;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        dragged = press.position.x;
        return isHeld = true;
    }

    public override void OnDragged(PointerEvent move)
    {
        shift.target = float.Max(0, move.position.x - dragged);
        shift.Finish();
    }

    public override void OnDragEnd(PointerEvent release)
    {
        isHeld = false;
        left = notification.timeToRead;
        if (shift.value < FarEnough * size.x) shift.target = 0;
        else shift.target = 2 * size.x;
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Root(ui.Panel(notification.CreateView(isInBattle)));

    protected override Rect PlaceOn(Rect screen)
    {
        var width = isInBattle ? WidthInBattle : notification.width;
        var wanted = new Vector2(width, Measure(new(width, screen.height)).y);
        // While the notification closes, for example because another page has opened, it doesn't move.
        var below = state != WindowState.Hiding && CanAppear(notification.isLowPriority) ? WindowSystem.Current as Container : null;
        if (below?.FindPlaceForNotice(wanted) is { } position) (x.target, y.target) = (position.x, position.y);
        if (screen != this.screen) // moves immediately at first, and after a change of the screen size
        {
            this.screen = screen;
            x.Finish();
            y.Finish();
        }
        return new(x.value + shift.value, y.value, wanted.x, wanted.y);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        x.Step(Frame.UnscaledDeltaTime, Theme.scrollStiffness, damping: 1);
        y.Step(Frame.UnscaledDeltaTime, Theme.scrollStiffness, damping: 1);
        if (state != WindowState.Shown) return;
        age += Frame.UnscaledDeltaTime;
        letsPointerThrough = isInBattle || age < Theme.reactionTime;
        shift.Step(Frame.UnscaledDeltaTime, Theme.scrollStiffness, damping: 1);
        if (!isHeld && Application.isFocused) left -= Frame.UnscaledDeltaTime; // paused while the player uses another program
        var isOver = notification.isOver || (left <= 0 && !waits);
        var isPushedAway = shift.value > 1.5f * size.x;
        var isCompetitive = WindowSystem.Find<MatchScreen>() is { isRunning: true, isCompetitive: true };
        if (isOver || isPushedAway || isCompetitive || !CanAppear(notification.isLowPriority)) Hide();
    }
}
