/*
 * Finds the fields with limits by reflection and tests their values in each record. IsFor and
 * Check share one list per type, so a type without such fields is never checked.
 */
using System.Collections.Concurrent;
using System.Reflection;
using KX.Content.Data;
using VL2.Database.Values;

namespace VL2.Database.Rules;

/// <summary>Checks all numbers that have a <see cref="LimitsAttribute"/>, in any record.</summary>
internal sealed class LimitsValidator : RecordValidator<object>
{
    private static readonly ConcurrentDictionary<Type, (FieldInfo field, LimitsAttribute limits)[]> known = [];

    public override bool IsFor(Type type) => Find(type).Length > 0;

    protected override void Check(object record)
    {
        foreach (var (field, limits) in Find(record.GetType()))
            Expect(limits.Allow(field.GetValue(record)), field.Name, limits.Describe(field.Name));
    }

    /// <summary>
    /// The list depends on the type alone, so it is kept for all later records and instances.
    /// </summary>
    private static (FieldInfo, LimitsAttribute)[] Find(Type type) => known.GetOrAdd(type, type =>
        [.. from field in DataFields.Of(type).all
            let limits = field.GetCustomAttribute<LimitsAttribute>()
            where limits != null
            select (field, limits)]);
}
