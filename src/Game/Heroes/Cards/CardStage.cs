using Stage.Drawing;
using VL2.Database;
using VL2.Gameplay;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Shows what a card does.</summary>
internal sealed class CardStage(Pictures pictures) : LiveStage(pictures, SkillPlot.CreateMatch, NameHeight)
{
    private const float NameHeight = 48;

    public void SetCard(DeckCard card) => Play(card.info.GetIconResource(IconSize.Large), battle => new SkillPlot(battle, card.skill));
}
