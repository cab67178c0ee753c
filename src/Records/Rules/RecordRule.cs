using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// What the values of a class of records, or of their parts, must be like, beyond what their types say. To add a rule, derive a class from
/// <see cref="RecordRule{T}"/>: <see cref="RecordRules"/> finds it by itself.
/// </summary>
public abstract class RecordRule
{
    /// <summary>Whoever still works on a map can leave that for later. Until then nobody plays there.</summary>
    public virtual bool isForFinished => false;

    /// <summary>
    /// It asks a game that has loaded everything and can paint. A server that looks at its own records has none, and players make maps without it.
    /// </summary>
    public virtual bool needsGame => false;

    /// <summary>Whether it looks at records, or parts of them, of this class.</summary>
    public abstract bool IsFor(Type type);

    /// <param name="record">Of a class that it is for.</param>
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
