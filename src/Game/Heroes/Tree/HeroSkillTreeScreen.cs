/*
 * Puts a skill tree on a hero's page and passes each hero on to it, together with the panel of
 * that hero's skill points.
 */
using Stage.Windows;
using VL2.Learning;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>The skill tree of a hero.</summary>
public sealed class HeroSkillTreeScreen : HeroScreen
{
    private readonly ResourcesPanelModule points = new();

    public override WindowObject? GetNavigationDefault() => FindInChildren<PassiveSkillGraphItemComponent>(item => item.isChosen);

    protected override void BuildLayout(UiBuilder ui) => BuildPage(ui, "Hero|Tree", new SkillTreeComponent(), points);

    protected override void SetInfo(ProfileHero hero)
    {
        points.SetInfo(new ResourceEffectItem(ResourceType.HeroSkillPoints, hero.heroId));
        // Finds the component that BuildLayout added, so the layout must exist by now.
        Get<SkillTreeComponent>()!.SetInfo(hero);
    }
}
