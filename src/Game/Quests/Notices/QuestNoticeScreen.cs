using KX;
using KX.Engine;
using Stage.Animation;
using Stage.Windows;
using VL2.UI;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>
/// A note about a quest that has moved. It goes by itself, with a press, or when it is pushed aside to the right. Whoever holds it can read on.
/// </summary>
public sealed class QuestNoticeScreen : Container
{
    private const float Width = 340;

    /// <summary>Seconds to count and to read it.</summary>
    private const float Stay = 2.6f;

    /// <summary>So much of its width it has to be pushed, or it comes back.</summary>
    private const float FarEnough = 0.5f;

    private readonly QuestProgressComponent progress = new();
    private QuestTO quest = null!;
    private Spring shift = new(0);
    private float left = Stay, dragged;
    private bool isHeld;

    public QuestNoticeScreen() => isOverlay = true;

    /// <summary>Whether the player looks at something that leaves room for it.</summary>
    public static bool canCome => FindPlace(default) != null;

    protected override bool showsPrompts => false;

    public void OnParametersPass(QuestTO quest) => this.quest = quest;

    public override void OnInit()
    {
        base.OnInit();
        progress.SetInfo(quest);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        progress.CountUp(isCounting: true);
    }

    public override bool OnPointerDown(PointerEvent press) => isHeld = true;

    public override void OnPointerUp(PointerEvent release) => isHeld = false;

    public override void OnPointerCancelled(PointerEvent press) => isHeld = false;

    public override bool OnPointerClicked(PointerEvent click)
    {
        Hide();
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
        (isHeld, left) = (false, Stay);
        if (shift.value < FarEnough * size.x) shift.target = 0;
        else shift.target = 2 * size.x;
    }

    protected override void BuildLayout(Ui ui) => ui.Root(ui.Panel(progress));

    protected override Rect PlaceOn(Rect screen)
    {
        var wanted = new Vector2(Width, Measure(new(Width, screen.height)).y);
        var place = FindPlace(wanted) ?? position - new Vector2(shift.value, 0); // it vanishes where it was
        return new(place.x + shift.value, place.y, wanted.x, wanted.y);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (state != WindowState.Shown) return;
        shift.Step(Frame.UnscaledDeltaTime, Theme.scrollStiffness, damping: 1);
        if (!isHeld) left -= Frame.UnscaledDeltaTime;
        if (left <= 0 || shift.value > 1.5f * size.x || !canCome) Hide();
    }

    private static Vector2? FindPlace(Vector2 size)
        => WindowSystem.isLoaderShown ? null : (WindowSystem.Current as Container)?.FindPlaceForNotice(size);
}
