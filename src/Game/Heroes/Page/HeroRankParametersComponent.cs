using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What a hero's levels bring all heroes of the player, one after the other.</summary>
internal sealed class HeroRankParametersComponent : ListComponent
{
    public HeroRankParametersComponent() => (template, layout) = (() => new HeroRankParametersItemComponent().Grow(), new LineLayout(false, 0));

    /// <param name="isNews">Whether the player sees which of them open.</param>
    public void SetInfo(ProfileHero hero, bool isNews)
    {
        var bonuses = hero.sharedModifiers.Select(bonus => (bonus.requiredLevel, rules: FindRules(bonus.clientId))).Where(bonus => bonus.rules != null).ToArray();
        active = bonuses.Length > 0;
        Fill<HeroRankParametersItemComponent>(bonuses.Length, (item, index)
            => item.SetInfo(bonuses[index].rules!, bonuses[index].requiredLevel, hero.level, isFirst: index == 0, isNews));
    }

    private static CustomRulesInfo? FindRules(int clientId) => DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == clientId);
}
