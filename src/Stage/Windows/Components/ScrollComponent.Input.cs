using KX;
using KX.Engine;
using Stage.Input;

namespace Stage.Windows.Components;

// Scrolling by input.
public partial class ScrollComponent
{
    private Vector2 lastPointer;

    public override bool takesPointer => true;
    public override bool clipsParts => true;

    /// <summary>
    /// Scrolls a selected part into view, with a little of what surrounds it. Doesn't scroll while the window is still opening, so that the player
    /// reads the beginning first.
    /// </summary>
    public override void OnPartSelected(WindowObject part)
    {
        if (window is { state: WindowState.Showing }) return;
        Reveal(FindSurroundings(part));
    }

    /// <summary>The area of the part and a little around it.</summary>
    protected virtual Rect FindSurroundings(WindowObject part) => PlaceOf(part).Inset(-Theme.buttonHeight);

    /// <summary>A press stops the scrolling.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        Stop();
        return press.button == 0;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        var start = ToLocal(press.position);
        if (vertical && start.x >= size.x - barRoom && bar.TryGrab(y, start.y))
        {
            OnDragged(move);
            return true;
        }
        var moved = ToLocal(move.position) - start;
        var isAcross = MathF.Abs(moved.x) > MathF.Abs(moved.y);
        if (!(isAcross ? horizontal && x.longest > 0 : vertical && y.longest > 0)) return false;
        lastPointer = start;
        x.Hold();
        y.Hold();
        OnDragged(move);
        return true;
    }

    public override void OnDragged(PointerEvent move)
    {
        var pointer = ToLocal(move.position);
        if (bar.isHeld)
        {
            bar.Drag(ref y, pointer.y);
            return;
        }
        if (horizontal) x.Drag(lastPointer.x - pointer.x, Frame.UnscaledDeltaTime);
        if (vertical) y.Drag(lastPointer.y - pointer.y, Frame.UnscaledDeltaTime);
        lastPointer = pointer;
    }

    public override void OnDragEnd(PointerEvent release) => Release();

    public override void OnPointerCancelled(PointerEvent press)
    {
        Release();
        Stop();
    }

    /// <summary>Page Up and Page Down scroll by a page, Home and End to the ends.</summary>
    public override bool OnKey(Key key, bool repeated)
    {
        var way = key switch
        {
            Key.PageUp => -y.view,
            Key.PageDown => y.view,
            Key.Home => -y.content,
            Key.End => y.content,
            _ => 0,
        };
        if (way == 0 || !vertical || y.longest <= 0) return false;
        y.Push(way);
        return true;
    }

    public override bool OnScrolled(PointerEvent at, Vector2 turns)
    {
        if (vertical && y.longest > 0) y.Push(-turns.y * Theme.wheelStep);
        else if (horizontal && x.longest > 0) x.Push(-(turns.x + turns.y) * Theme.wheelStep);
        else return false;
        return true;
    }

    private void Stop()
    {
        if (x.isMoving) x.MoveTo(x.offset);
        if (y.isMoving) y.MoveTo(y.offset);
    }

    private void Release()
    {
        bar.Release();
        x.Release();
        y.Release();
    }
}
