using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Heroes;

/// <summary>One thing that the levels of a card improve, in seconds or soldiers, or something that it does only from then on.</summary>
/// <param name="now">Nothing before something new.</param>
/// <param name="next">What the next level makes of it.</param>
public sealed record SkillUpgrade(LocalizationKey caption, string now, string next)
{
    private const string New = "Upgrade|New";

    public static SkillUpgrade[] Find(HeroEquipSkillHeader card, int level)
    {
        if (card.GetLevelInfo(level) is not { } nowLevel || card.GetLevelInfo(level + 1) is not { } nextLevel) return [];
        var (now, next) = (nowLevel.CreateSkill(heroSkinIndex: 0)!, nextLevel.CreateSkill(heroSkinIndex: 0)!);
        return
        [
            .. FindNews(nextLevel).Except(FindNews(nowLevel)).Select(caption => new SkillUpgrade(caption, "", Localization.Get(New))),
            .. nextLevel.mods.Where(upgrade => upgrade.isNumber && upgrade.Read(now) is not 0 and var before && upgrade.Read(next) != before) // from nothing comes something new
                .Select(upgrade => new SkillUpgrade(GetCaption(upgrade, next), SkillNumbers.Write(now, upgrade), SkillNumbers.Write(next, upgrade)))
                .DistinctBy(upgrade => Localization.Get(upgrade.caption)), // two parts of a skill that grow together are one thing to players
        ];
    }

    /// <summary>What the card does at this level beside that which its text says.</summary>
    public static IEnumerable<LocalizationKey> FindNews(SlotSkillInfo level)
        => level.CreateSkill(heroSkinIndex: 0) is { } skill ? level.mods.Where(upgrade => !upgrade.isNumber).Select(upgrade => GetCaption(upgrade, skill)) : [];

    /// <summary>Each class of upgrades has one, and those that mean something else for each effect one for each of these.</summary>
    public static LocalizationKey GetCaption(SkillDataModificatorBase upgrade, SkillData skill)
    {
        if (upgrade is SkillNews news) return news.text;
        var part = upgrade is SkillCustomFlag ? skill.GetParts().FirstOrDefault(part => part is IModifiableCustomFlag) : null;
        return $"Upgrade|{(part ?? upgrade).GetType().Name}";
    }
}
