using System.Collections.Concurrent;
using KX.Content.Data;
using Server.Economy;
using VL2.Content;
using VL2.Database.Managers;

namespace Tools.Economy;

/// <summary>Looks for faults in the tables of the economy, each with its file and line.</summary>
internal sealed class EconomyCheck
{
    private readonly EconomyReader reader;

    public EconomyCheck(string folder)
    {
        reader = EconomyReader.Read(folder);
        faults = reader.faults.Count > 0 ? reader.faults // rules need complete tables
            : [.. FindBroken().Concat(UnreadValues.Find(reader)).OrderBy(fault => fault.file, StringComparer.Ordinal).ThenBy(fault => fault.line)];
    }

    public IReadOnlyList<DataFault> faults { get; }

    /// <summary>Finds what breaks the rules for every server, or those for the game's own tables.</summary>
    private IEnumerable<DataFault> FindBroken()
    {
        DatabaseManager.LoadIfNeeded();
        return EconomyRule.CheckAll(reader, DatabaseManager.instance.sharedMatches, typeof(EconomyRule).Assembly, typeof(EconomyCheck).Assembly);
    }
}

/// <summary>Finds values that the server doesn't read. Whoever writes one believes that it does something.</summary>
internal static class UnreadValues
{
    /// <summary>What the server reads, by the classes of all lines: the compiled code stays the same, however many folders somebody checks.</summary>
    private static readonly ConcurrentDictionary<string, ValueUse> uses = [];

    public static IEnumerable<DataFault> Find(EconomyReader reader)
    {
        var values = (from entry in reader.read
                      from member in entry.node.members
                      let field = entry.value.GetType().GetField(member.name)
                      where field != null // all else is a kind of things, and gives itself
                      select (field, member.value)).ToArray();
        var lines = values.Select(entry => entry.field.ReflectedType!).Distinct().OrderBy(line => line.FullName, StringComparer.Ordinal).ToArray();
        var use = uses.GetOrAdd(string.Join(' ', lines.Select(line => line.FullName)), _ => new ValueUse(lines));
        return from entry in values
               where !use.IsRead(entry.field)
               select new DataFault(entry.value, $"The server doesn't read the \"{entry.field.Name}\" of {entry.field.ReflectedType!.Name}");
    }
}
