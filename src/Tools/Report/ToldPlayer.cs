using System.Globalization;
using Tracora;

namespace Tools.Report;

/// <summary>All that one game has told of itself. Nobody knows who plays it.</summary>
/// <param name="events">All that was told, in its order.</param>
internal sealed class ToldPlayer(TracoraEventData[] events)
{
    /// <summary>Where numbers stand in what machines tell of themselves, when it is cut at its lines.</summary>
    public const int SlowSeconds = 3, MemoryBefore = 8, MemoryAfter = 9;

    private const int SecondsOfDay = 86_400;

    public readonly TracoraEventData[] events = events;

    /// <summary>The days on which they have played, counted from 1970.</summary>
    public readonly int[] days = [.. events.Select(told => (int)(told.Timestamp / SecondsOfDay)).Distinct()];

    /// <summary>The test of variants in which they take part; none for most.</summary>
    public string variant => Find("session_start").LastOrDefault()?.Attributes.GetValueOrDefault("variants") is { Length: > 0 } test ? test : "none";

    /// <summary>Whether they had hardly fought when they agreed to tell something.</summary>
    public bool isNewcomer => Find("session_start").FirstOrDefault() is { } start && ReadNumber(start, "battles") <= 1;

    public IEnumerable<TracoraEventData> Find(string name) => events.Where(told => told.Event == name);

    public bool CameBack(int daysLater) => days.Any(day => day > days[0] && day <= days[0] + daysLater);

    public static double ReadNumber(TracoraEventData told, string key) => ReadNumber(told.Attributes.GetValueOrDefault(key));

    public static double ReadDevice(TracoraEventData told, int place)
        => ReadNumber(told.Attributes.GetValueOrDefault("device")?.Split('|').ElementAtOrDefault(place));

    private static double ReadNumber(string? text) => double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Reads a folder with a file for each day. When an answer was lost, a game has told the same twice.</summary>
    public static ToldPlayer[] ReadAll(string folder)
        => [.. Directory.EnumerateFiles(folder, "*.txt").SelectMany(File.ReadLines).Select(TracoraEventData.Decode).OfType<TracoraEventData>()
            .Where(told => told.Attributes.ContainsKey("player"))
            .GroupBy(told => told.Attributes["player"])
            .Select(player => new ToldPlayer([.. player.DistinctBy(told => (told.Timestamp, told.Id)).OrderBy(told => told.Timestamp)]))];
}
