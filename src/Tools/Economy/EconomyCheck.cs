using KX.Content.Data;
using Server.Economy;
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

    /// <summary>How many lines wait for something that isn't built yet.</summary>
    public IEnumerable<(Unbuilt feature, int lines)> waiting
        => reader.read.Select(entry => (entry.value as Row)?.needs).OfType<Unbuilt>().CountBy(feature => feature)
            .OrderBy(count => count.Key.ToString(), StringComparer.Ordinal).Select(count => (count.Key, count.Value));

    /// <summary>By the rules for every server, and by those for the game's own tables.</summary>
    private IEnumerable<DataFault> FindBroken()
    {
        DatabaseManager.LoadIfNeeded();
        return EconomyRule.CheckAll(reader, DatabaseManager.instance.sharedMatches, typeof(EconomyRule).Assembly, typeof(EconomyCheck).Assembly);
    }
}
