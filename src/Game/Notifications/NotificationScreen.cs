using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Windows;
using VL2.UI;

namespace VL2.Notifications;

/// <summary>
/// A small window with a notice, which lies over all others. It goes by itself, or when it is pushed aside to the right; whoever holds it can read
/// on. It never takes a press that was meant for what lies below it, and in a battle it takes none at all.
/// </summary>
public sealed class NotificationScreen : Container
{
    /// <summary>The part of its width by which the window has to be pushed to go. Otherwise it comes back.</summary>
    private const float FarEnough = 0.5f;

    /// <summary>The width of the window in a battle, where it lies beside the boards.</summary>
    private const float WidthInBattle = 280;

    private NotificationBase notification = null!;
    private bool isInBattle, isHeld;
    private Spring shift = new(0);
    private float age, left, dragged;

    /// <summary>The corner of its place. It glides there when another page has room for it elsewhere.</summary>
    private Spring x, y;

    /// <summary>The screen on which it has found that place.</summary>
    private Rect screen;

    public NotificationScreen() => isOverlay = letsPointerThrough = true;

    protected override bool showsPrompts => false;

    /// <summary>Whether the window stays as long as the question is open: players who have little time to answer needn't look for it.</summary>
    private bool waits
        => !isInBattle && notification is NotificationAcceptable { lifetimeMax: < float.PositiveInfinity } && !NotificationsManager.hasMore;

    protected override bool partsTakePointer => base.partsTakePointer && !letsPointerThrough;

    /// <summary>Whether the player looks at something that leaves room for a notice.</summary>
    public static bool HasRoom(bool isTrifle)
        => !Loader.isShown && WindowSystem.Current is Container below && below.FindPlaceForNotice(default) != null
            && (!isTrifle || below is { state: WindowState.Shown, hasTimeForTrifles: true });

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
        if (!letsPointerThrough) WindowInput.PassOver(placeOnStage);
    }

    public override void OnHideEnd()
    {
        base.OnHideEnd();
        NotificationsManager.PutAside(notification);
    }

    public override bool OnPointerDown(PointerEvent press) => isHeld = true;

    public override void OnPointerUp(PointerEvent release) => isHeld = false;

    public override void OnPointerCancelled(PointerEvent press) => isHeld = false;

    /// <summary>Sends the notice away. A question stays when somebody presses beside its buttons.</summary>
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
        shift.Rest();
    }

    public override void OnDragEnd(PointerEvent release)
    {
        isHeld = false;
        left = notification.timeToRead;
        if (shift.value < FarEnough * size.x) shift.target = 0;
        else shift.target = 2 * size.x;
    }

    protected override void BuildLayout(Ui ui) => ui.Root(ui.Panel(notification.CreateView(isInBattle)));

    protected override Rect PlaceOn(Rect screen)
    {
        var width = isInBattle ? WidthInBattle : notification.width;
        var wanted = new Vector2(width, Measure(new(width, screen.height)).y);
        // A notice that goes, such as when another page has come, vanishes where it was.
        var below = state != WindowState.Hiding && HasRoom(notification.isTrifle) ? WindowSystem.Current as Container : null;
        if (below?.FindPlaceForNotice(wanted) is { } place) (x.target, y.target) = (place.x, place.y);
        if (screen != this.screen) // it has just come, or all others have leapt to new places, too
        {
            this.screen = screen;
            x.Rest();
            y.Rest();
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
        letsPointerThrough = isInBattle || age < Theme.timeToSee;
        shift.Step(Frame.UnscaledDeltaTime, Theme.scrollStiffness, damping: 1);
        if (!isHeld && Application.isFocused) left -= Frame.UnscaledDeltaTime; // whoever looks at something else reads it later
        var isOver = notification.isOver || (left <= 0 && !waits);
        var isPushedAway = shift.value > 1.5f * size.x;
        var isInEarnest = WindowSystem.Find<MatchScreen>() is { isGoingOn: true, isInEarnest: true };
        if (isOver || isPushedAway || isInEarnest || !HasRoom(notification.isTrifle)) Hide();
    }
}
