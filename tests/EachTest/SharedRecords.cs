using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;

namespace Game.Tests;

/// <summary>
/// The records of the game, which all tests of a project share: to read them anew takes longer than most tests. So a test changes copies of them, or
/// undoes its changes.
/// </summary>
internal static class SharedRecords
{
    /// <summary>Finds what a test has left other than it was, since others may have seen it.</summary>
    public static void Check()
    {
        if (!DatabaseManager.shared.IsValueCreated) return;
        var usual = new RecordLoader(ContentFolder.Of("data"), DatabaseManager.classes);
        foreach (var record in usual.Origins.Keys.Where(RecordWriter.HasFile))
            if (Write(DatabaseManager.shared.Value.Find(record.name)!) is var text && text != Write(record))
                throw new RecordWasChangedByATestException(record.name, text);
    }

    private static string Write(DataAsset record)
    {
        if (record is not MapHeader map) return RecordWriter.Write(record);
        var header = DataAsset.Instantiate(map);
        header.mapData = null; // it is built anew for each battle
        return RecordWriter.Write(header);
    }

    /// <summary>
    /// Its name says what is wrong, since the runner tells little else of what fails after the last test. It writes the record, too, if it is called
    /// with <c>--logger "console;verbosity=normal"</c>.
    /// </summary>
    private sealed class RecordWasChangedByATestException(string name, string text) : Exception($"{name} is now\n{text}");
}
