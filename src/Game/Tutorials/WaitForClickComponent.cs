using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Tutorials;

/// <summary>
/// A hand that taps on the left or right end of a button, where it covers neither text nor price. It comes from a direction in which it covers as few
/// other buttons as possible.
/// </summary>
public sealed class WaitForClickComponent : TutorialComponent
{
    private const float HandSize = 84, Reach = 34, TapTime = 0.9f;

    /// <summary>How much of the hand stays visible at the lower edge of the screen.</summary>
    private const float Seen = 54;

    /// <summary>The size of the hand without the empty edges of its picture.</summary>
    private const float Covered = 60;

    /// <summary>The distance from the end of a button to the fingertip.</summary>
    private const float Inset = 16;

    private float time;
    private bool comesFromAbove;

    /// <summary>The side from which the hand comes: 1 for the right, -1 for the left.</summary>
    private int side;

    /// <param name="isInvitation">Whether the window closes if the player presses something else.</param>
    /// <param name="onPressed">Called when the player has pressed the button.</param>
    public void SetInfo(ButtonComponent button, int iterationIndex, bool isInvitation, Action? onPressed)
    {
        sizeOffset = Vector2.one * Theme.smallGap; // keeps the frame from overlapping neighbouring buttons
        SetInfo(button, hasShade: !isInvitation);
        StartStep(iterationIndex);
        var isBusy = isInvitation && LastInputDevice.isSelecting && WindowInput.Selected == null; // for example while drawing on a map with a gamepad
        if (!isBusy) WindowInput.Select(button); // so that keys and gamepads can press it
        button.AddCallback(OnPressed);
        if (isInvitation) WindowInput.PointerDown += LeaveIfBeside;

        void OnPressed()
        {
            button.RemoveCallback(OnPressed);
            if (window is not { isOnScreen: true }) return;
            Complete();
            onPressed?.Invoke();
        }
    }

    public void StartStep(int index)
    {
        time = 0;
        var next = index % 2 == 0 ? 1 : -1;
        (int side, bool isAbove)[] ways = [(next, false), (-next, false), (next, true), (-next, true)];
        (side, comesFromAbove) = ways.MinBy(way => (!HasRoom(way.side), CountHidden(way.side, way.isAbove)));
    }

    /// <summary>Closes the window.</summary>
    public void Complete() => window!.Hide();

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        WindowInput.PointerDown -= LeaveIfBeside;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time += Frame.UnscaledDeltaTime / TapTime;
        if (!hasShade && window!.state == WindowState.Shown && isOutOfFocus) Complete();
    }

    private static float FindTip(Rect button, int side) => button.center.x + side * MathF.Max(0, button.width / 2 - Inset);

    /// <summary>Whether there is enough space for the hand on this side of the button.</summary>
    private bool HasRoom(int side)
        => windowObject == null || FindTip(windowObject.placeOnStage, side) + side * Covered is > 0 and var end && end < WindowSystem.screen.width;

    /// <summary>Returns how many other buttons the hand would cover.</summary>
    private int CountHidden(int side, bool isAbove)
    {
        if (windowObject is not { window: { } page }) return 0;
        var tip = new Vector2(FindTip(windowObject.placeOnStage, side), windowObject.placeOnStage.center.y);
        var hand = new Rect(side > 0 ? tip.x : tip.x - Covered, isAbove ? tip.y - Covered : tip.y, Covered, Covered);
        return page.FindAllInChildren<ButtonComponent>()
            .Count(button => button != windowObject && button.isActiveInTree && button.placeOnStage.Overlaps(hand));
    }

    private void LeaveIfBeside(PointerEvent press)
    {
        if (WindowInput.FindAt(press.position)?.FindInParents<ButtonComponent>() != windowObject) Complete();
    }

    /// <summary>Draws the hand over the shade.</summary>
    protected override void DrawChildren(Painter painter)
    {
        base.DrawChildren(painter);
        if (shown is not { } hole) return;
        var distance = Reach * MathF.Abs(MathF.Sin(time * MathF.PI));
        var x = FindTip(hole, side) + side * distance;
        if (comesFromAbove) painter.Push(new(0, -1, side, 0, x, hole.center.y - distance)); // turned by 90 degrees, so that the hand comes from above
        else painter.Push(new(side, 0, 0, 1, x, MathF.Min(hole.center.y + distance, size.y - Seen)));
        painter.Draw(painter.pictures.Get(distance < Reach / 4 ? "cursor/press" : "cursor/hand"), new(0, 0, HandSize, HandSize), Color.white,
            Color.white);
        painter.Pop();
    }
}
