using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>All cards for a slot, each demonstrated in a small match.</summary>
public sealed class CardsContent : ArticleContent
{
    public SkillSlotType slot;

    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        DeckCard[] cards = [.. SkillsManager.GetAllSkills(slot).Select(DeckCard.Of).OfType<DeckCard>()];
        var match = new DemoMatchComponent(pictures, SkillDemoScript.CreateMatch);
        return new ShowcaseComponent(match, [.. cards.Select(card => card.info)], index =>
        {
            var card = cards[index];
            var skill = card.ownSkill;
            match.Play(card.info.GetIconResource(IconSize.Large), battle => new SkillDemoScript(battle, skill));
            return (card.GetTitle(card.ownLevel), skill.Describe());
        });
    }
}
