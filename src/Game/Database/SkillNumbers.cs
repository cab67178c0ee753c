using Stage.Texts;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills;
using VL2.Database.Managers;

namespace VL2.Database;

/// <summary>The numbers of a skill that upgrades change, in units that players know, such as seconds and soldiers.</summary>
internal static class SkillNumbers
{
    private const string Seconds = "Deck|Seconds";

    private static BattleParametersInfo.Units marching => DatabaseManager.GetFilteredFirst<BattleParametersInfo>()!.units;

    /// <param name="upgrade">The upgrade that determines which of the skill's numbers is meant.</param>
    public static float Find(SkillData skill, SkillDataModificatorBase upgrade)
    {
        var number = upgrade.Read(skill);
        return upgrade switch
        {
            SkillRange => CountWithin(number),
            SkillEffectRange => CountWithin(number) * skill.GetParts().OfType<IModifiableEffectRange>().Max(part => part.placesCount),
            SkillChance or SkillEffectProportion => 100 * number,
            _ => number,
        };
    }

    public static string Write(SkillData skill, SkillDataModificatorBase upgrade)
    {
        var number = Find(skill, upgrade);
        return upgrade is SkillCooldown or SkillTimeout or SkillEffectDuration
            ? Localization.Get(Seconds, MathF.Round(number, 1, MidpointRounding.AwayFromZero))
            : number.ToString("0", Localization.numbers);
    }

    /// <summary>How much a rule improves a skill. Numbers of soldiers are rounded to whole soldiers.</summary>
    public static float FindGain(ModSkill rule)
    {
        var (skill, upgrade) = (rule.skill?.skill ?? rule.talent!.skill!, rule.mods[0]);
        var gain = MathF.Abs(Find(skill.GetSkillData(heroSkinIndex: 0, rule.mods)!, upgrade) - Find(skill.GetSkillData(heroSkinIndex: 0)!, upgrade));
        return upgrade is SkillRange or SkillEffectRange ? MathF.Round(gain) : gain;
    }

    /// <summary>How many units of a marching army fit into a circle.</summary>
    private static float CountWithin(float radius) => MathF.PI * radius * radius / (marching.rowsOffset * marching.columnsPadding);
}
