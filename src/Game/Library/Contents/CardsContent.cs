using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Library;

/// <summary>All cards for a slot. Each plays a small match.</summary>
public sealed class CardsContent : ArticleContent
{
    public SkillSlotType slot;

    public override WindowComponent Open(Pictures pictures, ArticleInfo article)
    {
        SlotSkillInfo[] cards = [.. SkillsManager.GetAllSkills(slot).Select(card => card.skill).OfType<SlotSkillInfo>()];
        var stage = new LiveStage(pictures, SkillPlot.CreateMatch);
        return new BrowserComponent(stage, [.. cards.Select(card => card.skillDescription!)], index =>
        {
            var card = cards[index];
            stage.Play(card.skillDescription!.GetIconResource(IconSize.Large), battle => new SkillPlot(battle, card));
            return card.skillDescription.Describe(card.CreateSkill(heroSkinIndex: 0));
        });
    }
}
