/*
 * Writes the given texts as JSON files into a new temporary folder, from which Load reads them
 * like the game's records. Disposing it deletes the folder.
 */
using VL2.Database;
using VL2.Database.Managers;

namespace Game.Tests.Database;

/// <summary>A temporary folder of records for one test.</summary>
internal sealed class RecordFolder : IDisposable
{
    public string path { get; } = Directory.CreateTempSubdirectory("velmora-records-").FullName;

    public RecordFolder(params (string name, string text)[] records)
    {
        foreach (var (name, text) in records)
        {
            var file = Path.Combine(path, name + ".json");
            // A name can contain a folder, as in "more/house-2", which must exist before the file
            // is written.
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }
    }

    public RecordLoader Load() => new(path, DatabaseManager.classes);

    public void Dispose() => Directory.Delete(path, true);
}
