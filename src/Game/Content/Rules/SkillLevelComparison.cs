using System.Reflection;
using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Content.Rules;

/// <summary>Checks whether a level of a skill is better than the previous one.</summary>
internal static class SkillLevelComparison
{
    public const string NotBetter = "This level is no better than the one before";

    /// <param name="before">The previous level; null for the first one.</param>
    public static bool IsBetter(object now, object? before)
    {
        Number[] old = [.. before == null ? [] : Read(before)];
        var changes = Read(now).Select((number, i) => (number, from: i < old.Length ? old[i].value : number.neutral))
            .Where(change => change.number.value != change.from).ToList();
        return changes.Count > 0 && changes.TrueForAll(change => change.number.Continues(change.from));
    }

    private static IEnumerable<Number> Read(object part)
    {
        if (part is Array list) return list.Cast<object>().SelectMany(Read);
        var usual = Activator.CreateInstance(part.GetType());
        var multiplies = part.GetType().GetField("operation")?.GetValue(part) is SkillDataModificatorBase.Operation.Multiply;
        return part.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).SelectMany(field => field.GetValue(part) switch
        {
            float number => [new(number, multiplies ? 1 : (float)field.GetValue(usual)!)],
            int number => [new(number, (int)field.GetValue(usual)!)],
            bool flag => [new(flag ? 1 : 0, (bool)field.GetValue(usual)! ? 1 : 0)],
            CustomRule[] or SkillDataModificatorBase[] => Read(field.GetValue(part)!),
            _ => Enumerable.Empty<Number>(),
        });
    }

    /// <param name="neutral">The value that would change nothing.</param>
    private readonly record struct Number(float value, float neutral)
    {
        /// <summary>Whether the value hasn't moved back towards the neutral one since the previous level.</summary>
        public bool Continues(float last) => (value - last) * (last - neutral) >= 0;
    }
}
