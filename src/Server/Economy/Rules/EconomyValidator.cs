using System.Reflection;
using KX.Content;
using KX.Content.Data;
using VL2.Database;

namespace Server.Economy;

/// <summary>
/// A rule for the economy that the types of its tables can't express. Subclasses are found by reflection. The rules in this project also apply to the
/// changes of server owners, and those in Tools only to the game's own tables.
/// </summary>
internal abstract class EconomyValidator
{
    private EconomyReader reader = null!;
    private List<DataError> errors = null!;

    protected EconomyData economy => reader.data;

    /// <summary>All records of the game, including those that only menus show.</summary>
    protected MatchRecords records { get; private set; } = null!;

    /// <param name="rooms">The assemblies that contain the rules.</param>
    public static IEnumerable<DataError> CheckAll(EconomyReader reader, MatchRecords records, params Assembly[] rooms)
    {
        var errors = new List<DataError>();
        foreach (var type in rooms.SelectMany(room => room.GetTypes()).Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(EconomyValidator))))
        {
            var rule = (EconomyValidator)Activator.CreateInstance(type)!;
            (rule.reader, rule.records, rule.errors) = (reader, records, errors);
            rule.Check();
        }
        return errors;
    }

    protected abstract void Check();

    /// <summary>All objects of a class in the tables.</summary>
    protected IEnumerable<T> GetAll<T>() => reader.read.Select(entry => entry.value).OfType<T>();

    /// <summary>The server owner's changes to the game; null for the game's own tables.</summary>
    protected ServerContent? server => reader.server;

    /// <summary>Reports an error unless the condition holds.</summary>
    /// <param name="row">The object that the error is about, as it was read from the tables.</param>
    /// <param name="field">The field of the object that the error is about, if there is one.</param>
    protected void Expect(bool condition, object row, string message, string? field = null)
    {
        if (!condition) errors.Add(Describe(row, message, field));
    }

    /// <summary>
    /// Expects that an entry in the tables has an effect. If it has none, this is an error in the game's own tables, but only a warning on a server
    /// with changed tables.
    /// </summary>
    protected void ExpectUse(bool condition, object row, string message)
    {
        if (server == null) Expect(condition, row, message);
        else if (!condition) server.Warn(Describe(row, message));
    }

    /// <summary>Expects that a value rises from row to row. With <paramref name="orEqual"/>, it can also stay the same.</summary>
    protected void ExpectRise<T>(IReadOnlyList<T> rows, Func<T, double> get, string message, bool orEqual = false) where T : class
    {
        for (var i = 1; i < rows.Count; i++)
        {
            var (before, now) = (get(rows[i - 1]), get(rows[i]));
            Expect(now > before || (orEqual && now == before), rows[i], $"{message}: {now:0.##} comes after {before:0.##}");
        }
    }

    private DataError Describe(object row, string message, string? field = null)
    {
        var node = reader.read.First(entry => ReferenceEquals(entry.value, row)).node;
        return new(field == null ? node : node[field] ?? node, message);
    }
}
