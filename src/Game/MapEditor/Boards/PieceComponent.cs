using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.MapEditor.Boards;

/// <summary>Something to put on the land. A press takes it in hand, and who drags it there has put one.</summary>
internal sealed class PieceComponent : ButtonComponent
{
    private const float CarriedSize = 72;

    /// <summary>Up to this width the name stands below the picture, so that it is never cut.</summary>
    private const float NarrowScreen = 1000;

    private CarriedComponent? carried;

    public PieceComponent()
    {
        kind = ButtonKind.Quiet;
        if (WindowSystem.screen.width < NarrowScreen) (layout, mostLines) = (new LineLayout(true, 0, Align.Center), 1);
    }

    /// <summary>It is in hand, until another one is.</summary>
    public bool isHeld
    {
        get => kind == ButtonKind.Next;
        set => kind = value ? ButtonKind.Next : ButtonKind.Quiet;
    }

    /// <summary>It was dragged to this place, which can be anywhere.</summary>
    public event Action<PointerEvent>? Dropped;

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        base.OnPointerCancelled(press);
        if (!isHeld) OnClick();
        var picture = new ImageComponent { picture = icon.picture };
        picture.Arrange(new(0, 0, CarriedSize, CarriedSize));
        carried = window!.AddPart(new CarriedComponent(picture));
        carried.Follow(move);
        Sound.Play(Theme.dragSound);
        return true;
    }

    public override void OnDragged(PointerEvent move) => carried?.Follow(move);

    public override void OnDragEnd(PointerEvent release)
    {
        LayDown();
        Sound.Play(Theme.dropSound);
        Dropped?.Invoke(release);
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        base.OnPointerCancelled(press);
        LayDown();
    }

    private void LayDown()
    {
        carried?.DestroyNow();
        carried = null;
    }
}
