using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Heroes;

/// <summary>One thing that the levels of a card improve, in seconds or soldiers, or something that it does only from then on.</summary>
/// <param name="now">What the number is now; empty for something new.</param>
/// <param name="next">What the next level makes of the number, or at which later level something new comes.</param>
public sealed record SkillUpgrade(LocalizationKey caption, string now, string next)
{
    private const string New = "Upgrade|New", Later = "Upgrade|Later";

    /// <param name="own">The skill in a hero's hands; null if no hero has it.</param>
    public static SkillUpgrade[] Find(HeroEquipSkillHeader card, int level, OwnSkill? own = null)
    {
        if (card.GetLevelInfo(level) is not { } nowLevel || card.GetLevelInfo(level + 1) is not { } nextLevel) return [];
        var (now, next) = (CreateSkill(nowLevel, own), CreateSkill(nextLevel, own));
        return
        [
            .. FindNews(card, nowLevel),
            // What is 0 so far is no number that grows, but something new.
            .. nextLevel.mods.Where(upgrade => upgrade.isNumber && upgrade.Read(now) is not 0 and var before && upgrade.Read(next) != before)
                .Select(upgrade => new SkillUpgrade(GetCaption(upgrade), SkillNumbers.Write(now, upgrade), SkillNumbers.Write(next, upgrade)))
                .DistinctBy(upgrade => Localization.Get(upgrade.caption)), // two parts of a skill that grow together are one thing to players
        ];
    }

    /// <summary>What players call the number: each class of improvements has a text of its own.</summary>
    public static LocalizationKey GetCaption(SkillDataModificatorBase upgrade)
        => upgrade is SkillNews news ? news.text : $"Upgrade|{upgrade.GetType().Name}";

    private static SkillData CreateSkill(SlotSkillInfo level, OwnSkill? own) => own?.Create(level) ?? level.GetSkillData(heroSkinIndex: 0)!;

    /// <summary>What the card learns next, even if that takes several levels.</summary>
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
