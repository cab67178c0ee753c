using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;

namespace Game.Tests;

/// <summary>
/// The game's records, shared by all tests of a project, because reading them again takes longer than most tests. A test that changes records must
/// therefore use copies, or undo its changes.
/// </summary>
internal static class SharedRecords
{
    /// <summary>Finds records that a test has left changed, since other tests may have seen these changes.</summary>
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
        header.mapData = null; // it's created anew for each battle
        return RecordWriter.Write(header);
    }

    /// <summary>
    /// The name of this exception says what is wrong, because the test runner shows little else about an error after the last test. To show the
    /// record as well, use <c>--logger "console;verbosity=normal"</c>.
    /// </summary>
    private sealed class RecordWasChangedByATestException(string name, string text) : Exception($"{name} is now\n{text}");
}
