using System.Collections.Concurrent;
using KX.Content.Data;
using Server.Economy;
using VL2.Content;

namespace Tools.Economy;

/// <summary>Whoever writes a value believes that it does something, unless its line says that it waits.</summary>
internal static class UnreadValues
{
    /// <summary>By the classes of all lines. The compiled code stays the same, however many folders somebody checks.</summary>
    private static readonly ConcurrentDictionary<string, ValueUse> uses = [];

    public static IEnumerable<DataFault> Find(EconomyReader reader)
    {
        var waiting = reader.read.Where(entry => entry.value is Row { needs: not null }).SelectMany(entry => GetAll(entry.node)).ToHashSet();
        var values = (from entry in reader.read
                      where !waiting.Contains(entry.node)
                      from member in entry.node.members
                      where !waiting.Contains(member.value) && (member.value.items.Count == 0 || !member.value.items.TrueForAll(waiting.Contains))
                      let field = entry.value.GetType().GetField(member.name)
                      where field != null // all else is a kind of things, and gives itself
                      select (field, member.value)).ToArray();
        var lines = values.Select(entry => entry.field.ReflectedType!).Distinct().OrderBy(line => line.FullName, StringComparer.Ordinal).ToArray();
        var use = uses.GetOrAdd(string.Join(' ', lines.Select(line => line.FullName)), _ => new ValueUse(lines));
        return from entry in values
               where !use.IsRead(entry.field)
               select new DataFault(entry.value,
                   $"The server doesn't read the \"{entry.field.Name}\" of {entry.field.ReflectedType!.Name} yet: say what its line \"needs\"");
    }

    private static IEnumerable<DataNode> GetAll(DataNode node)
        => node.items.Concat(node.members.Select(member => member.value)).SelectMany(GetAll).Prepend(node);
}
