using KX;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

// A click takes the skill in hand, for a click on the land. A drag carries it there at once.
internal sealed partial class HeroSkillComponent
{
    private bool isDown, isTipShown, isDragged;

    /// <summary>A press that lasts explains the skill, since fingers can't hover.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        if (press.button != 0) return false;
        OnPointerEntered(press);
        (isDown, isTipShown) = (true, false);
        motion.Press();
        return true;
    }

    public override void OnPointerUp(PointerEvent release)
    {
        base.OnPointerUp(release);
        LetGo();
    }

    public override bool OnPointerClicked(PointerEvent click)
    {
        if (!isTipShown) hand.ToggleSkill(skill.slot);
        return true;
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        OnPointerLeft(move);
        hand.TakeSkill(skill.slot, isDragged: true);
        isDragged = isSelected;
        return true;
    }

    public override void OnDragged(PointerEvent move) => carried = ToLocal(move.position) - new Vector2(Width, Height) / 2;

    public override void OnDragEnd(PointerEvent release)
    {
        if (isDragged) hand.DropSkill();
        LetGo();
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        base.OnPointerCancelled(press);
        if (isDragged) hand.PutSkillAway();
        LetGo();
    }

    private void LetGo()
    {
        (isDown, isDragged, carried) = (false, false, default);
        motion.Release();
    }
}
