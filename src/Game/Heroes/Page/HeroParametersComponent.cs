using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What a hero's level is good for, and what the next one adds.</summary>
internal sealed class HeroParametersComponent : WindowComponent
{
    private readonly SkillParameterItemComponent attack = new(), defense = new(), points = new();

    public HeroParametersComponent()
    {
        layout = new LineLayout(true, 4);
        Add(attack);
        Add(defense);
        Add(points);
    }

    /// <param name="isNews">Whether the player sees them change.</param>
    public void SetInfo(ProfileHero hero, bool isNews)
    {
        var next = hero.level < hero.maxLevel ? hero.item.GetUpgradeInfo(hero.level) : null;
        var parameters = DatabaseManager.GetFilteredFirst<HeroesGameplayParameters>()!;
        Compare(attack, "Hero|Attack", levels => hero.info!.GetAttackValue(levels, parameters));
        Compare(defense, "Hero|Defense", levels => hero.info!.GetDefenseValue(levels, parameters));
        points.active = next is { skillPoints: > 0 };
        if (points.active)
            points.SetInfo("Hero|Points", hero.skills.passiveTreePoints, hero.skills.passiveTreePoints + next!.skillPoints, "{0}", isNews);

        void Compare(SkillParameterItemComponent row, LocalizationKey caption, Func<int, double> getValue)
            => row.SetInfo(caption, getValue(hero.level - 1), next == null ? null : getValue(hero.level), "{0:0}", isNews);
    }
}
