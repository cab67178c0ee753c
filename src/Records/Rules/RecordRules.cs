using System.Reflection;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>All rules on records that are declared in some rooms of the house. Several threads may check records at once.</summary>
public sealed class RecordRules(params Assembly[] rooms)
{
    /// <summary>Those about matches.</summary>
    public static readonly RecordRules ofMatches = new(typeof(RecordRule).Assembly);

    /// <summary>Each remembers what it looks at, so every thread has its own.</summary>
    private readonly ThreadLocal<RecordRule[]> all = new(() => [.. rooms.SelectMany(room => room.GetTypes())
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(RecordRule)))
        .Select(type => (RecordRule)Activator.CreateInstance(type)!)]);

    /// <summary>Most parts of records are numbers and places, about which there is no rule.</summary>
    private readonly ThreadLocal<Dictionary<Type, RecordRule[]>> byType = new(() => []);

    /// <param name="isMeant">None: all rules.</param>
    public void Check(object record, DataNode node, Action<DataNode, string> report, Func<RecordRule, bool>? isMeant = null)
    {
        foreach (var rule in Find(record.GetType()))
            if (isMeant == null || isMeant(rule)) rule.Check(record, node, report);
    }

    private RecordRule[] Find(Type type)
    {
        if (!byType.Value!.TryGetValue(type, out var found)) byType.Value[type] = found = Array.FindAll(all.Value!, rule => rule.IsFor(type));
        return found;
    }
}
