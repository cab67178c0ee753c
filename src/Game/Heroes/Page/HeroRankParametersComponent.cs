using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What a hero's levels bring all heroes of the player, one after the other, and in words what comes next.</summary>
internal sealed class HeroRankParametersComponent : WindowComponent
{
    private readonly ListComponent bonuses = new() { template = () => new HeroRankParametersItemComponent().Grow(), layout = new LineLayout(false, 0) };
    private readonly TextComponent next = new() { role = TextRole.Small };

    public HeroRankParametersComponent()
    {
        layout = new LineLayout(true, 4);
        Add(bonuses);
        Add(next);
    }

    /// <param name="isNews">Whether the player sees which of them open.</param>
    public void SetInfo(ProfileHero hero, bool isNews)
    {
        (int level, CustomRulesInfo rules)[] all =
        [
            .. from bonus in hero.sharedModifiers
               let rules = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
               where rules != null
               select (bonus.requiredLevel, rules),
        ];
        bonuses.Fill<HeroRankParametersItemComponent>(all.Length, (item, index) => item.SetInfo(all[index].rules, all[index].level, hero.level, isFirst: index == 0, isNews));
        var coming = all.FirstOrDefault(bonus => bonus.level > hero.level);
        next.active = coming.rules != null;
        if (next.active) next.SetText("Hero|NextBonus", coming.level, DataText.Write(coming.rules!.GetDescription(), coming.rules.rules));
    }
}
