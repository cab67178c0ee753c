using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows the tooltips of a player's cards to another player who uses the mouse or the touchscreen. The cards ignore this input, so this class itself
/// checks which card is pointed at.
/// </summary>
internal sealed class CardTooltipsForOthers(HeroSkillsComponent panel, List<HeroSkillComponent> cards) : Node
{
    /// <summary>Seconds after which the tooltip disappears, because it covers a part of the map that other players need.</summary>
    private const float ReadingTime = 6;

    private HeroSkillComponent? pointedAt, read;
    private float pointedFor;

    protected override void Update(float elapsed)
    {
        pointedFor = Utilities.Set(ref pointedAt, FindPointedAt()) ? 0 : pointedFor + elapsed;
        var before = read;
        if (!Utilities.Set(ref read, pointedFor < ReadingTime ? pointedAt : null)) return;
        before?.OnPointerExited(default);
        read?.OnPointerEntered(default);
    }

    /// <summary>The card below the pointer; null if there is none, or if the card itself reacts to the pointer.</summary>
    private HeroSkillComponent? FindPointedAt()
    {
        var position = Pointers.touches is [var finger, ..] ? finger.position : Pointers.mouse;
        var isPointing = Pointers.touches.Count > 0 || WindowInput.Hovered.Contains(panel);
        return isPointing && WindowInput.FindAt(position) == panel ? cards.Find(card => card.placeOnStage.Contains(position)) : null;
    }
}
