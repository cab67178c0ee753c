using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Features;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>A hero's attack and defence, and what the next level adds.</summary>
internal sealed class HeroParametersComponent : WindowComponent
{
    /// <summary>
    /// The height of the gear button, and the size of its icon. A taller button could make the whole page shrink to fit the screen.
    /// </summary>
    private const float GearHeight = 48, BagSize = 30;

    private readonly SkillParameterItemComponent attack = new(), defense = new(), points = new();

    /// <summary>Opens the catalogue of gear, which begins with what the next levels unlock.</summary>
    private readonly ButtonComponent gear = new();
    private ProfileHero? hero;

    public HeroParametersComponent()
    {
        layout = LineLayout.Column(4);
        Add(attack);
        Add(defense);
        Add(points);
        Add(gear).maxLabelLines = 1;
        (gear.padding, gear.box.minimum) = ((4, 0, 4, ButtonSurface.Lip), new(0, GearHeight));
        gear.SetIcon("icon/backpack");
        gear.icon.Size(BagSize, BagSize);
        gear.label.role = TextRole.Badge;
        gear.SetCallback(() => WindowSystem.Show<HeroInventoryItemsInfoScreen>(screen => screen.OnParametersPass(hero!, looksAhead: true)));
    }

    /// <param name="isAnimated">Whether the changes are animated.</param>
    public void SetInfo(ProfileHero hero, bool isAnimated)
    {
        this.hero = hero;
        var next = hero.level < hero.maxLevel ? hero.item.GetUpgradeInfo(hero.level) : null;
        var parameters = DatabaseManager.GetFilteredFirst<HeroesGameplayParameters>()!;
        Compare(attack, "Hero|Attack", levels => hero.info!.GetAttackValue(levels, parameters));
        Compare(defense, "Hero|Defense", levels => hero.info!.GetDefenseValue(levels, parameters));
        points.active = SocialUtils.player.knowsTraining && next is { skillPoints: > 0 };
        if (points.active)
            points.SetInfo("Hero|Points", hero.skills.passiveTreePoints, hero.skills.passiveTreePoints + next!.skillPoints, "{0}", isAnimated);

        gear.SetText("Hero|BetterGear", hero.level + 1);
        gear.active = next != null && FeaturesManager.IsAvailable(FeatureId.Gear) && HeroInventoryManager.BringsGear(hero, hero.level + 1);

        void Compare(SkillParameterItemComponent row, LocalizationKey caption, Func<int, double> getValue)
            => row.SetInfo(caption, getValue(hero.level - 1), next == null ? null : getValue(hero.level), "{0:0}", isAnimated);
    }
}
