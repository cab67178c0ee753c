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
    private const float WordsHeight = 50;

    private readonly ListComponent bonuses = new()
    {
        template = () => new HeroRankParametersItemComponent().Grow(), layout = new LineLayout(false, 0),
    };
    private readonly TextComponent words = new() { maxLines = 3, bestFit = true };
    private int level;

    /// <summary>Whether the level has just brought a bonus.</summary>
    private bool isNew;

    public HeroRankParametersComponent()
    {
        layout = new LineLayout(true, 4);
        Add(bonuses);
        var place = Add(new Group().Height(WordsHeight)); // or the sheet would grow under the finger
        place.Add(words.Align(Align.Stretch, Align.Start));
    }

    /// <param name="isNews">Whether the player sees which bonuses open.</param>
    public void SetInfo(ProfileHero hero, bool isNews)
    {
        (int level, CustomRulesInfo rules)[] all =
        [
            .. from bonus in hero.sharedModifiers
               let rules = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == bonus.clientId)
               where rules != null
               select (bonus.requiredLevel, rules),
        ];
        bonuses.Fill<HeroRankParametersItemComponent>(all.Length,
            (item, index) => item.SetInfo(all[index].rules, all[index].level, hero.level, isFirst: index == 0, isNews));
        if (!isNews || hero.level != level) isNew = isNews && Array.Exists(all, bonus => bonus.level == hero.level);
        level = hero.level;
        var told = Array.Find(all, bonus => isNew ? bonus.level == level : bonus.level > level);
        if (told.rules == null) words.SetValue("");
        else words.SetText(isNew ? "Hero|NewBonus" : "Hero|NextBonus", told.level,
            DataText.WriteOneMore(told.rules.GetDescription(), told.rules.rules, CountHeroes(told.rules) - (isNew ? 1 : 0)));
        words.role = isNew ? TextRole.Strong : TextRole.Small;
    }

    /// <summary>How many heroes of the player have brought the bonus already. They help all others together.</summary>
    private static int CountHeroes(CustomRulesInfo rules) => SocialUtils.player.heroes.Count(hero => hero.CanPlay()
        && Array.Exists(hero.sharedModifiers, bonus => bonus.clientId == rules.clientId && bonus.requiredLevel <= hero.level));
}
