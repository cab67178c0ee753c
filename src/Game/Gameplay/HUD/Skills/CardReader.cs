using Stage.Input;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Explains the cards on somebody's board to others who rest on them with the mouse or a finger: the board doesn't hear these.</summary>
internal sealed class CardReader(HeroSkillsComponent board, List<HeroSkillComponent> cards) : Node
{
    private HeroSkillComponent? read;

    protected override void Update(float elapsed)
    {
        var found = FindPointedAt();
        if (found == read) return;
        read?.OnPointerLeft(default);
        found?.OnPointerEntered(default);
        read = found;
    }

    /// <summary>The board is the uppermost part there only for those whom it doesn't hear. All others reach the card.</summary>
    private HeroSkillComponent? FindPointedAt()
    {
        var place = Pointers.touches is [var finger, ..] ? finger.position : Pointers.mouse;
        var isThere = Pointers.touches.Count > 0 || WindowInput.Hovered.Contains(board);
        return isThere && WindowInput.FindAt(place) == board ? cards.Find(card => card.placeOnStage.Contains(place)) : null;
    }
}
