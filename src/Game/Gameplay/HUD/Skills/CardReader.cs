using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows the tooltips of a player's cards to the other players when the mouse or a finger rests on them: the panel ignores their input.
/// </summary>
internal sealed class CardReader(HeroSkillsComponent board, List<HeroSkillComponent> cards) : Node
{
    /// <summary>
    /// Seconds after which a tooltip disappears. It covers the land of a player who is still playing, and the mouse may only have been left there.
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

    /// <summary>The card below the pointer. The panel itself is hit only by players whose input it ignores; its owner hits the card.</summary>
    private HeroSkillComponent? FindPointedAt()
    {
        var place = Pointers.touches is [var finger, ..] ? finger.position : Pointers.mouse;
        var isThere = Pointers.touches.Count > 0 || WindowInput.Hovered.Contains(board);
        return isThere && WindowInput.FindAt(place) == board ? cards.Find(card => card.placeOnStage.Contains(place)) : null;
    }
}
