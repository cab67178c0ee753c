using KX.Content.Data;
using Server.Economy;

namespace Tools.Economy;

/// <summary>What keeps the economy sound, beyond what its tables say. To add a rule, derive a class: it is found by itself.</summary>
internal abstract class EconomyRule
{
    private EconomyReader reader = null!;
    private List<DataFault> faults = null!;

    protected EconomyData economy => reader.data;

    public static IEnumerable<DataFault> CheckAll(EconomyReader reader)
    {
        var faults = new List<DataFault>();
        foreach (var type in typeof(EconomyRule).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(EconomyRule))))
        {
            var rule = (EconomyRule)Activator.CreateInstance(type)!;
            (rule.reader, rule.faults) = (reader, faults);
            rule.Check();
        }
        return faults;
    }

    protected abstract void Check();

    /// <summary>All rows of a class, wherever they stand.</summary>
    protected IEnumerable<T> GetAll<T>() => reader.read.Select(entry => entry.value).OfType<T>();

    /// <summary>Reports a fault unless the condition holds.</summary>
    /// <param name="row">What the fault is about, as the tables hold it.</param>
    /// <param name="field">The field of the row, if it has lines of its own.</param>
    protected void Expect(bool condition, object row, string message, string? field = null)
    {
        if (condition) return;
        var node = reader.read.First(entry => ReferenceEquals(entry.value, row)).node;
        faults.Add(new(field == null ? node : node[field] ?? node, message));
    }

    /// <summary>Expects that each row has more of something than the one before, or at least as much.</summary>
    protected void ExpectRise<T>(IReadOnlyList<T> rows, Func<T, double> get, string message, bool orEqual = false) where T : class
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var (before, now) = (get(rows[i - 1]), get(rows[i]));
            Expect(now > before || (orEqual && now == before), rows[i], $"{message}: {now:0.##} comes after {before:0.##}");
        }
    }
}
