using System.Reflection;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// What the values of a class of records, or of their parts, must be like, beyond what their types say. To add a rule, derive a class from
/// <see cref="RecordRule{T}"/>: <see cref="RecordRules"/> finds it by itself.
/// </summary>
public abstract class RecordRule
{
    /// <summary>
    /// Whether it is only for maps that are finished: whoever still works on one can leave that for later, but until then nobody plays there.
    /// </summary>
    public virtual bool isForFinished => false;

    /// <summary>
    /// Whether the rule needs a game that has loaded everything and can paint. A server that looks at its own records has none, and players make
    /// maps without it.
    /// </summary>
    public virtual bool needsGame => false;

    /// <summary>
    /// Whether the game copes with whatever breaks the rule. Owners of servers are told of that, and their servers start all the same.
    /// </summary>
    public virtual bool gameCopes => false;

    /// <summary>Whether the rule looks at records, or parts of records, of this class.</summary>
    public abstract bool IsFor(Type type);

    /// <param name="record">A record, or a part of one, of a class that the rule is for.</param>
    public abstract void Check(object record, DataNode node, Action<DataNode, string> report);
}

public abstract class RecordRule<T> : RecordRule where T : class
{
    private DataNode node = null!;
    private Action<DataNode, string> report = null!;

    public override bool IsFor(Type type) => type.IsAssignableTo(typeof(T));

    public sealed override void Check(object record, DataNode node, Action<DataNode, string> report)
    {
        (this.node, this.report) = (node, report);
        Check((T)record);
    }

    protected abstract void Check(T record);

    /// <summary>Reports a fault unless the condition holds.</summary>
    /// <param name="field">"cost", or "levels.3" for an entry of a list. Unknown places mean the whole record.</param>
    protected void Expect(bool condition, string field, string message)
    {
        if (!condition) report(Find(field), message);
    }

    protected void ExpectTitleAndIcon(IDatabaseItemInfo record)
    {
        Expect(!record.GetTitle().IsNone(), "title", "Players see this by its title");
        Expect(!record.GetIconResource(IconSize.Normal).isEmpty, "iconResource", "Players see this by its icon");
    }

    private DataNode Find(string field)
    {
        var at = node;
        foreach (var step in field.Split('.'))
            at = (int.TryParse(step, out var index) ? at.items.ElementAtOrDefault(index) : at[step]) ?? at;
        return at;
    }
}

/// <summary>All rules on records that are declared in some rooms of the house. Several threads may check records at once.</summary>
public sealed class RecordRules(params Assembly[] rooms)
{
    /// <summary>The rules about records that decide matches.</summary>
    public static readonly RecordRules ofMatches = new(typeof(RecordRule).Assembly);

    /// <summary>All rules. Each remembers the record at which it looks, so every thread has rules of its own.</summary>
    private readonly ThreadLocal<RecordRule[]> all = new(() => [.. rooms.SelectMany(room => room.GetTypes())
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(RecordRule)))
        .Select(type => (RecordRule)Activator.CreateInstance(type)!)]);

    /// <summary>The rules for each class. Most parts of records are numbers and places, about which there is no rule.</summary>
    private readonly ThreadLocal<Dictionary<Type, RecordRule[]>> byType = new(() => []);

    /// <param name="isMeant">Chooses the rules; without it all are meant.</param>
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
