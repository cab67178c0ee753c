using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Heroes;

/// <summary>An improvement of a card: a better number at the next level, or a new effect.</summary>
/// <param name="now">The current value; empty for a new effect.</param>
/// <param name="next">The value at the next level; for a new effect, a text that says when it is added.</param>
public sealed record SkillUpgrade(LocalizationKey caption, string now, string next)
{
    private const string New = "Upgrade|New", Later = "Upgrade|Later";

    /// <param name="improved">The skill as a certain hero uses it; null for the plain skill.</param>
    public static SkillUpgrade[] Find(HeroEquipSkillHeader card, int level, ImprovedSkill? improved = null)
    {
        if (card.GetLevelInfo(level) is not { } nowLevel || card.GetLevelInfo(level + 1) is not { } nextLevel) return [];
        var (now, next) = (CreateSkill(nowLevel, improved), CreateSkill(nextLevel, improved));
        return
        [
            .. FindNews(card, nowLevel),
            // A value that was 0 so far is a new effect, not an improvement.
            .. nextLevel.mods.Where(upgrade => upgrade.isNumber && upgrade.Read(now) is not 0 and var before && upgrade.Read(next) != before)
                .Select(upgrade => new SkillUpgrade(GetCaption(card, upgrade), SkillNumbers.Write(now, upgrade), SkillNumbers.Write(next, upgrade)))
                .DistinctBy(upgrade => Localization.Get(upgrade.caption)), // if two values with the same name improve together, one line is enough
        ];
    }

    /// <summary>The name of the improved value, or the description of the new effect.</summary>
    public static LocalizationKey GetCaption(HeroEquipSkillHeader card, SkillDataModificatorBase upgrade)
        => upgrade is SkillNews news ? news.text : card.levelText.IsNone() ? $"Upgrade|{upgrade.GetType().Name}" : card.levelText;

    private static SkillData CreateSkill(SlotSkillInfo level, ImprovedSkill? improved)
        => improved?.Create(level) ?? level.GetSkillData(heroSkinIndex: 0)!;

    /// <summary>The next new effects of the card, even if they come several levels later.</summary>
    private static IEnumerable<SkillUpgrade> FindNews(HeroEquipSkillHeader card, SlotSkillInfo now)
    {
        var known = now.news.Select(news => news.text).ToList();
        foreach (var (index, later) in card.levels!.SkipWhile(item => item.skill != now).Skip(1).Index())
        {
            var learned = later.skill!.news.Select(news => news.text).Except(known).ToList();
            if (learned.Count > 0)
                return learned.Select(text => new SkillUpgrade(text, "", index == 0 ? Localization.Get(New) : Localization.Get(Later, later.level)));
        }
        return [];
    }
}
