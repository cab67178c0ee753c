using System.Globalization;
using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Shows which players' maps are in memory, and how large they are.</summary>
[Topic("assetbundlesconsolemodule", "ab")]
internal sealed class MapPacksTopic
{
    private const float Kilobyte = 1024;
    private const string End = "================================\n";

    /// <summary>Named snapshots of the loaded maps, each as a short and a long text.</summary>
    private readonly OrderedDictionary<string, (string brief, string full)> kept = [];

    private static string file => Path.Combine(DataFolder.Path, "bundle_runtime_log.txt");

    private static IEnumerable<MapHeader> loaded => DatabaseManager.GetFiltered<MapHeader>(map => map.pack != null)
        .Concat(DatabaseManager.instance.packs.inUse).DistinctBy(map => map.pack!.mark).OrderBy(map => map.name, StringComparer.Ordinal);

    [Command("Print all loaded bundles")]
    public string PrintLoaded() => string.Join('\n', loaded.Select(map => $"{map.name}").Append($"All {loaded.Count()}"));

    [Command("Print active bundles with size data")]
    public string PrintActiveSize(bool fullInfo)
        => string.Join('\n', [.. loaded.Select(map => Describe(map, fullInfo)), $"All together {Write(loaded.Sum(map => map.pack!.size))}"]);

    [Command("Print loaded assets by bundle")]
    public string PrintInfo(string bundleName) => Describe(Find(bundleName), fullInfo: true);

    /// <summary>Does the same as <see cref="SaveSize"/>, because every snapshot includes the sizes.</summary>
    [Command("Save current bundle info")]
    public void SaveState(string tag) => SaveSize(tag);

    /// <summary>Saves a snapshot with sizes. An existing one with the same name isn't overwritten.</summary>
    [Command("Save current bundle info with size")]
    public void SaveSize(string tag) => kept.TryAdd(tag, (PrintActiveSize(fullInfo: false), PrintActiveSize(fullInfo: true)));

    [Command("Print saved bundles")]
    public string Print() => Print(info => info.brief);

    [Command("Print Full info")]
    public string PrintFull() => Print(info => info.full);

    [Command("Save data to file")]
    public string SaveToFile()
    {
        File.WriteAllText(file, Print());
        return $"File `{file}` has been written.";
    }

    [Command("Unloads asset bundle from memory forced")]
    public string Unload(string bundleName) => UnloadWhere(Find(bundleName).Equals);

    [Command("Unload all bundles and call GC")]
    public string UnloadAll() => UnloadWhere(_ => true);

    /// <summary>Removes maps from memory, except for the player's own maps.</summary>
    private static string UnloadWhere(Func<MapHeader, bool> isMeant)
    {
        if (WindowSystem.IsOpen<MatchScreen>()) throw new FormatException("A match may need them");
        var count = DatabaseManager.instance.packs.Unload(isMeant);
        GC.Collect();
        return $"{count} unloaded";
    }

    private static MapHeader Find(string bundleName) => loaded.FirstOrDefault(map => map.name == bundleName)
        ?? throw new FormatException($"`{bundleName}` is not loaded. `ab printloaded` names all that are");

    private string Print(Func<(string brief, string full), string> choose)
        => string.Concat(kept.Select(state => $"{state.Key}\n\n{choose(state.Value)}\n{End}\n"));

    private static string Describe(MapHeader map, bool fullInfo)
    {
        var pack = map.pack!;
        var parts = pack.pictures.Select(picture => (picture.name, size: picture.file.Length))
            .Prepend((name: "text", size: sizeof(char) * pack.text.Length));
        var full = parts.Select(part => $"\n\t{part.name} ~~[{Write(part.size)}]");
        return $"{map.name} ~~~ [{Write(pack.size)}]{(fullInfo ? string.Concat(full) : "")}";
    }

    private static string Write(long size) => size > PerformanceMeters.Megabyte
        ? string.Create(CultureInfo.InvariantCulture, $"{size / PerformanceMeters.Megabyte:0.####} MB")
        : string.Create(CultureInfo.InvariantCulture, $"{size / Kilobyte:0.####} KB");
}
