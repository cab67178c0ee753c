using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A hollow for one thing, which can be dragged to another slot.</summary>
public class SlotComponent : WindowComponent
{
    private static readonly HollowSurface hollow = new(Theme.hollow, Theme.slotRadius);
    private CarriedComponent? carried;
    private bool isTarget;

    public SlotComponent()
    {
        padding = 8;
        box.minimum = new(Theme.slotSize, Theme.slotSize);
    }

    public WindowComponent? content { get; private set; }

    /// <summary>Whether a thing from another slot may lie here. Without it everything may.</summary>
    public Func<SlotComponent, bool>? accepts { get; set; }

    /// <summary>A thing has come from that slot; what lay here before lies there now.</summary>
    public event Action<SlotComponent>? Received;

    public override bool takesPointer => true;

    /// <summary>Lays a thing here; what lay here before is taken out.</summary>
    public void SetContent(WindowComponent? content)
    {
        if (this.content != content) this.content?.Detach();
        Take(content);
    }

    public override bool OnPointerDown(PointerEvent press) => content != null;

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (content == null || window == null) return false;
        carried = window.AddPart(new CarriedComponent(content));
        carried.Follow(move);
        Sound.Play(Theme.pressSound);
        return true;
    }

    public override void OnDragged(PointerEvent move)
    {
        carried?.Follow(move);
        var target = TargetAt(move);
        foreach (var slot in window!.FindAllDown<SlotComponent>()) slot.isTarget = slot == target;
    }

    public override void OnDragEnd(PointerEvent release)
    {
        var target = TargetAt(release);
        PutBack();
        if (target == null) return;
        target.isTarget = false;
        var (mine, theirs) = (content, target.content);
        target.Take(mine);
        Take(theirs);
        target.content?.motion.Hop();
        Sound.Play(Theme.dropSound);
        target.Received?.Invoke(this);
    }

    public override void OnPointerCancelled(PointerEvent press) => PutBack();

    protected override void Draw(Painter painter)
    {
        var place = new Rect(0, 0, size.x, size.y);
        painter.Draw(hollow, place, Color.white);
        if (isTarget) painter.Stroke(place.Inset(-2), Theme.accent, 5, Theme.slotRadius + 2);
    }

    /// <summary>The slot below the pointer, if this thing may go there and the one that lies there may come here.</summary>
    private SlotComponent? TargetAt(PointerEvent at)
    {
        var found = window?.FindUnder(at)?.FindUp<SlotComponent>();
        if (found == null || found == this) return null;
        var fits = (found.accepts?.Invoke(this) ?? true) && (found.content == null || (accepts?.Invoke(found) ?? true));
        return fits ? found : null;
    }

    private void Take(WindowComponent? thing)
    {
        content = thing;
        if (thing != null) AddPart(thing);
        InvalidateLayout();
    }

    private void PutBack()
    {
        if (carried == null) return;
        Take(content);
        carried.Destroy();
        carried = null;
    }
}
