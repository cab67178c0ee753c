using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Explains the cards on somebody's board to others who rest on them with the mouse or a finger: the board doesn't hear these.</summary>
internal sealed class CardReader(HeroSkillsComponent board, List<HeroSkillComponent> cards) : Node
{
    /// <summary>
    /// Seconds for which the words stay at most. They lie over the land of somebody who plays on, and the mouse may only have been left there.
    /// </summary>
    private const float ReadingTime = 6;

    private HeroSkillComponent? pointedAt, read;
    private float pointedFor;

    protected override void Update(float elapsed)
    {
        pointedFor = Utilities.Set(ref pointedAt, FindPointedAt()) ? 0 : pointedFor + elapsed;
        var before = read;
        if (!Utilities.Set(ref read, pointedFor < ReadingTime ? pointedAt : null)) return;
        before?.OnPointerLeft(default);
        read?.OnPointerEntered(default);
    }

    /// <summary>The board is the uppermost part there only for those whom it doesn't hear. All others reach the card.</summary>
    private HeroSkillComponent? FindPointedAt()
    {
        var place = Pointers.touches is [var finger, ..] ? finger.position : Pointers.mouse;
        var isThere = Pointers.touches.Count > 0 || WindowInput.Hovered.Contains(board);
        return isThere && WindowInput.FindAt(place) == board ? cards.Find(card => card.placeOnStage.Contains(place)) : null;
    }
}
