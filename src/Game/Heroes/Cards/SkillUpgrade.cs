using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Heroes;

/// <summary>One thing that the levels of a card improve, in seconds or soldiers.</summary>
/// <param name="next">What the next level makes of it.</param>
public sealed record SkillUpgrade(LocalizationKey caption, string now, string next)
{
    public static SkillUpgrade[] Find(HeroEquipSkillHeader card, int level)
    {
        if (card.GetLevelInfo(level)?.CreateSkill(heroSkinIndex: 0) is not { } now || card.GetLevelInfo(level + 1) is not { } nextLevel) return [];
        var next = nextLevel.CreateSkill(heroSkinIndex: 0)!;
        return
        [
            .. nextLevel.mods.Select(upgrade => new SkillUpgrade(GetCaption(upgrade), SkillNumbers.Write(now, upgrade), SkillNumbers.Write(next, upgrade)))
                .DistinctBy(upgrade => Localization.Get(upgrade.caption)), // two parts of a skill that grow together are one thing to players
        ];
    }

    /// <summary>Each class of upgrades has one.</summary>
    public static LocalizationKey GetCaption(SkillDataModificatorBase upgrade) => $"Upgrade|{upgrade.GetType().Name}";
}
