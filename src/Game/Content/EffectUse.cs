using System.Reflection;
using KX.Content.Data;
using KX.Engine;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Managers;

namespace VL2.Content;

/// <summary>Finds effects and upgrades of skills that work, but that nobody ever sees.</summary>
public static class EffectUse
{
    private const BindingFlags Own
        = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The folder of cards that nobody can take along. Rules can cast them all the same.</summary>
    private const string Spare = "content/data/skills/spare/";

    /// <returns>Their names, in order.</returns>
    public static IEnumerable<string> FindUnmet()
    {
        var read = new List<(object value, DataNode node)>();
        var loader = new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes, (value, node) => read.Add((value, node)));
        foreach (var map in loader.Origins.Keys.OfType<MapHeader>().ToArray()) map.OnLoad();
        var cast = read.Where(entry => !IsSpare(entry.node)).Select(entry => entry.value).OfType<HeroEquipSkillHeader>()
            .Select(card => loader.Origins[card].file).ToHashSet();
        var met = read.Where(entry => !IsSpare(entry.node) || cast.Contains(entry.node.file)).Select(entry => entry.value.GetType()).ToHashSet();
        return typeof(SkillModificatorInfoBase).Assembly.GetTypes()
            .Where(kind => !kind.IsAbstract && !met.Contains(kind) && (kind.IsSubclassOf(typeof(SkillDataModificatorBase))
                || (kind.IsSubclassOf(typeof(SkillModificatorInfoBase)) && DoesAnything(kind))))
            .Select(kind => kind.Name).Order(StringComparer.Ordinal);
    }

    private static bool IsSpare(DataNode node) => node.file.StartsWith(Spare, StringComparison.Ordinal);

    /// <summary>Some only lend their looks to a place.</summary>
    private static bool DoesAnything(Type effect)
        => effect.GetNestedTypes(BindingFlags.Public | BindingFlags.NonPublic)
        .Any(part => part.IsSubclassOf(typeof(ModificatorBase)) && part.GetMethods(Own).Length > 0);
}
