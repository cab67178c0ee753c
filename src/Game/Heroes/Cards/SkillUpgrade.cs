using KX.Content;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Heroes;

/// <summary>One thing that the levels of a card improve, in percent of what it was at first.</summary>
/// <param name="next">What the next level makes of it.</param>
public sealed record SkillUpgrade(LocalizationKey caption, string now, string next)
{
    public static SkillUpgrade[] Find(HeroEquipSkillHeader card, int level)
    {
        var now = card.GetLevelInfo(level)?.mods ?? [];
        return [.. from upgrade in card.GetLevelInfo(level + 1)?.mods ?? []
                   let before = Array.Find(now, other => other.GetType() == upgrade.GetType())
                   select new SkillUpgrade(GetCaption(upgrade), Write(before), Write(upgrade))];
    }

    /// <summary>Each class of upgrades has one.</summary>
    public static LocalizationKey GetCaption(SkillDataModificatorBase upgrade) => $"Upgrade|{upgrade.GetType().Name}";

    private static string Write(SkillDataModificatorBase? upgrade) => $"{MathF.Abs((upgrade?.ChangeNumber(1) ?? 1) - 1):0%}";
}
