using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using KX.Content.Data;
using VL2.Database.Values;

namespace Server.Economy;

/// <summary>Checks the values of an object in the tables, and lowers numbers that are too high.</summary>
internal static class FieldValidator
{
    /// <summary>For each class: the fields that are required, those that can't be 0 or empty, and those that have limits.</summary>
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> required = [], needed = [], limited = [];

    public static IEnumerable<DataError> Find(object value, DataNode node)
    {
        foreach (var field in required.GetOrAdd(value.GetType(), FindFields<RequiredMemberAttribute>))
            if (node[field.Name] is null or { kind: DataNode.Kind.Null }) yield return new(node, $"\"{field.Name}\" is missing");
        foreach (var field in needed.GetOrAdd(value.GetType(), FindFields<NotEmptyAttribute>))
            if (node[field.Name] is { } some && IsNone(field.GetValue(value))) yield return new(some, $"\"{field.Name}\" can't be empty or 0");
        foreach (var field in limited.GetOrAdd(value.GetType(), FindFields<LimitsAttribute>))
            if (node[field.Name] is { } some && field.GetCustomAttribute<LimitsAttribute>() is { } limits && !limits.Allow(field.GetValue(value)))
                yield return new(some, limits.Describe(field.Name));
    }

    /// <summary>Lowers numbers that are above their <see cref="LimitsAttribute"/>. Numbers that are too low remain an error.</summary>
    /// <param name="tell">Called with the node of each lowered number, and its new value.</param>
    public static void Lower(object value, DataNode node, Action<DataNode, int> tell)
    {
        foreach (var field in limited.GetOrAdd(value.GetType(), FindFields<LimitsAttribute>))
        {
            var max = (int)field.GetCustomAttribute<LimitsAttribute>()!.most;
            var written = node.kind == DataNode.Kind.Object ? node[field.Name] : node;
            if (field.GetValue(value) is int[] list)
                for (var i = 0; i < list.Length; i++)
                    if (list[i] > max) tell(written!.items[i], list[i] = max);
            if (field.GetValue(value) is not int number || number <= max) continue;
            field.SetValue(value, max);
            tell(written!, max);
        }
    }

    private static bool IsNone(object? some) => some switch
    {
        Reward reward => !reward.Any(),
        Reward[] rewards => rewards.Length == 0 || Array.Exists(rewards, IsNone),
        Array list => list.Length == 0 || list.Cast<object>().Contains(ChestKind.None),
        _ => some is 0 or ChestKind.None,
    };

    private static FieldInfo[] FindFields<T>(Type type) where T : Attribute => [.. type.GetFields().Where(field => field.IsDefined(typeof(T)))];
}

/// <summary>Marks a field that can't be 0 or empty, for example because the game divides by it.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class NotEmptyAttribute : Attribute;
