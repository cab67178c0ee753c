using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Shows what a card does.</summary>
internal sealed class CardStage(Pictures pictures) : LiveStage(pictures, SkillPlot.CreateMatch, NameHeight)
{
    private const float NameHeight = 48;

    /// <param name="level">The card's level; the first one when it doesn't matter.</param>
    public void SetCard(DeckCard card, SlotSkillInfo? level = null)
        => Play(card.info.GetIconResource(IconSize.Large), battle => new SkillPlot(battle, level ?? card.skill));
}
