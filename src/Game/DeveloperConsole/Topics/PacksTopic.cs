using System.Globalization;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Maps of players that are in memory, each with all that has come with it.</summary>
[Topic("assetbundlesconsolemodule", "ab")]
internal sealed class PacksTopic
{
    private const float Kilobyte = 1024;

    private static IEnumerable<MapHeader> loaded => DatabaseManager.GetFiltered<MapHeader>(map => map.pack != null)
        .Concat(DatabaseManager.instance.packs.inUse).DistinctBy(map => map.pack!.mark).OrderBy(map => map.name, StringComparer.Ordinal);

    [Command("Print all loaded bundles")]
    public string PrintLoaded() => string.Join('\n', loaded.Select(map => $"{map.name}").Append($"All {loaded.Count()}"));

    [Command("Print active bundles with size data")]
    public string PrintActiveSize(bool fullInfo)
        => string.Join('\n', [.. loaded.Select(map => Describe(map, fullInfo)), $"All together {Write(loaded.Sum(map => map.pack!.size))}"]);

    [Command("Print loaded assets by bundle")]
    public string PrintInfo(string bundleName) => loaded.FirstOrDefault(map => map.name == bundleName) is { } map ? Describe(map, fullInfo: true)
        : throw new FormatException($"`{bundleName}` is not loaded. `ab printloaded` names all that are");

    private static string Describe(MapHeader map, bool fullInfo)
    {
        var pack = map.pack!;
        var parts = pack.pictures.Select(picture => (picture.name, size: picture.file.Length))
            .Prepend((name: "text", size: sizeof(char) * pack.text.Length));
        var full = parts.Select(part => $"\n\t{part.name} ~~[{Write(part.size)}]");
        return $"{map.name} ~~~ [{Write(pack.size)}]{(fullInfo ? string.Concat(full) : "")}";
    }

    private static string Write(long size) => size > Meters.Megabyte
        ? string.Create(CultureInfo.InvariantCulture, $"{size / Meters.Megabyte:0.####} MB")
        : string.Create(CultureInfo.InvariantCulture, $"{size / Kilobyte:0.####} KB");
}
