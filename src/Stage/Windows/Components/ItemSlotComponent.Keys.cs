using Stage.Sounds;

namespace Stage.Windows.Components;

// Moving things with keys: one press picks a thing up, a press on another slot drops it there.
public partial class ItemSlotComponent
{
    private WindowComponent? lifted;

    public override bool isSelectable => true;

    private bool isLifted => lifted != null && lifted == content;

    public override bool OnSubmit()
    {
        var from = window?.FindInChildren<ItemSlotComponent>(slot => slot.isLifted);
        if (from == null) return Lift();
        from.LayDown();
        if (from != this && from.CanGiveTo(this)) from.GiveTo(this);
        else Sound.Play(from == this ? Theme.dropSound : Theme.deniedSound);
        return true;
    }

    private bool Lift()
    {
        if (content == null) return false;
        lifted = content;
        content.motion.ScaleTo(DraggedComponent.Scale);
        Sound.Play(Theme.dragSound);
        return true;
    }

    private void LayDown()
    {
        lifted?.motion.ScaleTo(1);
        lifted = null;
    }
}
