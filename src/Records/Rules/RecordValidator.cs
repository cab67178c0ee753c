using System.Reflection;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// A check for a class of records, or for parts of records. To add a rule, derive a class from <see cref="RecordValidator{T}"/>.
/// <see cref="RecordValidators"/> finds it automatically.
/// </summary>
public abstract class RecordValidator
{
    /// <summary>Whether the rule applies only to finished maps. Players can edit a map that breaks the rule, but can't play on it.</summary>
    public virtual bool isForFinished => false;

    /// <summary>Whether the rule needs a fully loaded game. It is skipped for players' maps, and when a server's own records are checked.</summary>
    public virtual bool needsGame => false;

    /// <summary>Whether the game works even if the rule is broken. Then a server only warns its owner, and still starts.</summary>
    public virtual bool isWarning => false;

    /// <summary>Whether the rule applies to this class of records or parts.</summary>
    public abstract bool IsFor(Type type);

    /// <param name="record">A record, or a part of a record, to which the rule applies.</param>
    public abstract void Check(object record, DataNode node, Action<DataNode, string> report);
}

public abstract class RecordValidator<T> : RecordValidator where T : class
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

    /// <summary>Reports an error unless the condition holds.</summary>
    /// <param name="field">
    /// The path of the field, such as "cost", or "levels.3" for the entry with index 3. If the record doesn't contain the field, the error is
    /// reported at the closest part around it.
    /// </param>
    protected void Expect(bool condition, string field, string message)
    {
        if (!condition) report(Find(field), message);
    }

    protected void ExpectTitleAndIcon(IDatabaseItemInfo record)
    {
        Expect(!record.GetTitle().IsNone(), "title", "The title is missing");
        Expect(!record.GetIconResource(IconSize.Normal).isEmpty, "iconResource", "The icon is missing");
    }

    private DataNode Find(string field)
    {
        var at = node;
        foreach (var step in field.Split('.'))
            at = (int.TryParse(step, out var index) ? at.items.ElementAtOrDefault(index) : at[step]) ?? at;
        return at;
    }
}

/// <summary>All record rules in the given assemblies. Thread-safe.</summary>
public sealed class RecordValidators(params Assembly[] rooms)
{
    /// <summary>The rules for records that affect matches.</summary>
    public static readonly RecordValidators ofMatches = new(typeof(RecordValidator).Assembly);

    /// <summary>All rules. A rule stores what it is checking, so every thread has its own rules.</summary>
    private readonly ThreadLocal<RecordValidator[]> all = new(() => [.. rooms.SelectMany(room => room.GetTypes())
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(RecordValidator)))
        .Select(type => (RecordValidator)Activator.CreateInstance(type)!)]);

    /// <summary>The rules that apply to each class of records or parts.</summary>
    private readonly ThreadLocal<Dictionary<Type, RecordValidator[]>> byType = new(() => []);

    /// <param name="isMeant">Selects the rules; null for all.</param>
    public void Check(object record, DataNode node, Action<DataNode, string> report, Func<RecordValidator, bool>? isMeant = null)
    {
        foreach (var rule in Find(record.GetType()))
            if (isMeant == null || isMeant(rule)) rule.Check(record, node, report);
    }

    private RecordValidator[] Find(Type type)
    {
        if (!byType.Value!.TryGetValue(type, out var found)) byType.Value[type] = found = Array.FindAll(all.Value!, rule => rule.IsFor(type));
        return found;
    }
}
