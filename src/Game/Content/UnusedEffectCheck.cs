using System.Reflection;
using KX.Content.Data;
using KX.Engine;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Content;

/// <summary>
/// Finds classes of skill effects, upgrades, filters, special rules and conditions that players never meet, because no record in use contains them.
/// </summary>
public static class UnusedEffectCheck
{
    private const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The folder of cards that players can't have. Rules can still cast them.</summary>
    private const string Spare = "content/data/skills/spare/";

    private static readonly Type[] parts =
    [
        typeof(SkillDataModificatorBase), typeof(SkillFilterBase), typeof(SkillFilterCopierBase), typeof(SkillModifyConditionInfoBase),
        typeof(CustomRule), typeof(ICustomCondition),
    ];

    /// <returns>The names of the unused classes, in alphabetical order.</returns>
    public static IEnumerable<string> FindUnmet()
    {
        var data = new AllRecordData(ContentFolder.Of("data"));
        var values = data.values;
        var cast = values.Where(entry => !IsSpare(entry.node)).Select(entry => entry.value).OfType<HeroEquipSkillHeader>()
            .Select(card => data.loader.Origins[card].file).ToHashSet();
        var met = values.Where(entry => !IsSpare(entry.node) || cast.Contains(entry.node.file)).Select(entry => entry.value.GetType()).ToHashSet();
        return typeof(SkillModificatorInfoBase).Assembly.GetTypes().Where(IsPart).Where(kind => !met.Contains(kind))
            .Select(kind => kind.Name).Order(StringComparer.Ordinal);
    }

    /// <summary>Whether the check covers this class.</summary>
    private static bool IsPart(Type kind)
    {
        if (kind.IsAbstract) return false;
        if (kind.IsSubclassOf(typeof(SkillModificatorInfoBase)) && DoesAnything(kind)) return true;
        return Array.Exists(parts, part => part.IsAssignableFrom(kind));
    }

    private static bool IsSpare(DataNode node) => node.file.StartsWith(Spare, StringComparison.Ordinal);

    /// <summary>Whether an effect has code of its own. Other effects mainly show something.</summary>
    private static bool DoesAnything(Type effect)
        => effect.GetNestedTypes(BindingFlags.Public | BindingFlags.NonPublic)
        .Any(part => part.IsSubclassOf(typeof(ModificatorBase)) && part.GetMethods(Own).Length > 0);
}
