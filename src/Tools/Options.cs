using VL2.Database;
using VL2.Database.Managers;

namespace Tools;

/// <summary>Reads options with values, such as "--map two-fords".</summary>
internal static class Options
{
    /// <summary>The last value counts where an option is given more than once.</summary>
    public static Dictionary<string, string> Read(string[] arguments)
    {
        if (arguments.Length % 2 != 0) throw new UsageException($"\"{arguments[^1]}\" is an option without a value, or a value without an option");
        return arguments.Chunk(2).GroupBy(pair => pair[0]).ToDictionary(pairs => pairs.Key, pairs => pairs.Last()[1]);
    }

    /// <exception cref="UsageException">The value isn't a number, or is too small.</exception>
    public static int ReadCount(string option, string value, int least = 1)
        => int.TryParse(value, out var count) && count >= least ? count : throw new UsageException($"\"{option} {value}\" isn't a valid option");

    public static MapHeader FindMap(string name) => DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == $"maps/{name}")
        ?? throw new UsageException($"There is no map \"{name}\"");

    /// <summary>The map's name as used by <see cref="FindMap"/>.</summary>
    public static string GetName(MapHeader map) => map.name["maps/".Length..];
}
