using System.Collections.Concurrent;
using KX.Content.Data;
using Server.Economy;
using VL2.Content;
using VL2.Database.Managers;

namespace Tools.Economy;

/// <summary>Checks the tables of the economy. Each error has its file and line.</summary>
internal sealed class EconomyCheck
{
    private readonly EconomyReader reader;

    public EconomyCheck(string folder)
    {
        reader = EconomyReader.Read(folder);
        errors = reader.errors.Count > 0 ? reader.errors // the other checks need complete tables
            : [.. FindBroken().Concat(UnreadValues.Find(reader)).OrderBy(error => error.file, StringComparer.Ordinal).ThenBy(error => error.line)];
    }

    public IReadOnlyList<DataError> errors { get; }

    /// <summary>Applies the rules for all servers, and those for the game's own tables.</summary>
    private IEnumerable<DataError> FindBroken()
    {
        DatabaseManager.LoadIfNeeded();
        return EconomyValidator.CheckAll(reader, DatabaseManager.instance.sharedMatches,
            typeof(EconomyValidator).Assembly, typeof(EconomyCheck).Assembly);
    }
}

/// <summary>Finds values that the server never reads. The author of such a value expects an effect that doesn't come.</summary>
internal static class UnreadValues
{
    /// <summary>A cache of which fields the code reads. The key lists the classes of all rows.</summary>
    private static readonly ConcurrentDictionary<string, FieldUsage> uses = [];

    public static IEnumerable<DataError> Find(EconomyReader reader)
    {
        var values = (from entry in reader.read
                      from member in entry.node.members
                      let field = entry.value.GetType().GetField(member.name)
                      where field != null // other members are names of resources, not fields
                      select (field, member.value)).ToArray();
        var lines = values.Select(entry => entry.field.ReflectedType!).Distinct().OrderBy(line => line.FullName, StringComparer.Ordinal).ToArray();
        var usage = uses.GetOrAdd(string.Join(' ', lines.Select(line => line.FullName)), _ => new FieldUsage(lines));
        return from entry in values
               where !usage.IsRead(entry.field)
               select new DataError(entry.value, $"The server doesn't read the \"{entry.field.Name}\" of {entry.field.ReflectedType!.Name}");
    }
}
