using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>A card that is there for one battle, and how many the player has of it.</summary>
internal sealed class BoosterItemComponent(AlikeTexts? titles = null) : CardItemComponent(titles)
{
    /// <param name="count">0 for one that the player would have to earn first.</param>
    public void SetBooster(DeckCard card, int level, int count)
    {
        SetInfo(card, new CardState(level, isMissing: count == 0, isBooster: true));
        SetCount(isTaken ? 0 : count);
    }
}
