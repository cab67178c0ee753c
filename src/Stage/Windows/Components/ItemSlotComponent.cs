using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows.Surfaces;

namespace Stage.Windows.Components;

/// <summary>A slot for one thing, which can be moved to other slots.</summary>
public partial class ItemSlotComponent : WindowComponent
{
    private static readonly HollowSurface hollow = new(Theme.hollow, Theme.slotRadius);
    private DraggedComponent? dragged;
    private bool isTarget;

    public ItemSlotComponent()
    {
        padding = 8;
        box.minimum = new(Theme.slotSize, Theme.slotSize);
    }

    public WindowComponent? content { get; private set; }

    /// <summary>Whether a thing from another slot may be put here; null allows everything.</summary>
    public Func<ItemSlotComponent, bool>? accepts { get; set; }

    /// <summary>
    /// Raised when the player has moved a thing to this slot, with the slot from which it came. A thing that was here before is now in that slot.
    /// </summary>
    public event Action<ItemSlotComponent>? Received;

    public override bool takesPointer => true;

    /// <summary>Puts a thing here and removes the previous one.</summary>
    public void SetContent(WindowComponent? content)
    {
        if (this.content != content) this.content?.Detach();
        Take(content);
    }

    public override bool OnPointerDown(PointerEvent press) => content != null;

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        if (content == null || window == null) return false;
        dragged = window.AddPart(new DraggedComponent(content));
        dragged.Follow(move);
        Sound.Play(Theme.dragSound);
        return true;
    }

    public override void OnDragged(PointerEvent move)
    {
        dragged?.Follow(move);
        var target = TargetAt(move);
        foreach (var slot in window!.FindAllInChildren<ItemSlotComponent>()) slot.isTarget = slot == target;
    }

    public override void OnDragEnd(PointerEvent release)
    {
        var target = TargetAt(release);
        PutBack();
        if (target == null)
        {
            content?.motion.Hop(); // shows where it returned to
            Sound.Play(Theme.deniedSound);
            return;
        }
        target.isTarget = false;
        GiveTo(target);
    }

    public override void OnPointerCancelled(PointerEvent press) => PutBack();

    protected override void Draw(Painter painter)
    {
        painter.Draw(hollow, rect, Color.white);
        if (isTarget) painter.Stroke(rect.Inset(-2), Theme.accent, 5, Theme.slotRadius + 2);
    }

    /// <summary>The slot below the pointer to which the thing can be moved; null if there is none.</summary>
    private ItemSlotComponent? TargetAt(PointerEvent at)
    {
        var found = window?.FindUnder(at)?.FindInParents<ItemSlotComponent>();
        return found != null && found != this && CanGiveTo(found) ? found : null;
    }

    /// <summary>Whether the two slots may swap their contents.</summary>
    private bool CanGiveTo(ItemSlotComponent target)
        => (target.accepts?.Invoke(this) ?? true) && (target.content == null || (accepts?.Invoke(target) ?? true));

    private void GiveTo(ItemSlotComponent target)
    {
        var (mine, theirs) = (content, target.content);
        target.Take(mine);
        Take(theirs);
        target.content?.motion.Hop();
        Sound.Play(Theme.dropSound);
        target.Received?.Invoke(this);
    }

    private void Take(WindowComponent? thing)
    {
        content = thing;
        if (thing != null) AddPart(thing);
        InvalidateLayout();
    }

    private void PutBack()
    {
        if (dragged == null) return;
        Take(content);
        dragged.Destroy();
        dragged = null;
    }
}
