using System.Globalization;
using Tracora;

namespace Tools.Report;

/// <summary>The statistics of one player, who is known only by a random id.</summary>
/// <param name="events">All events in chronological order.</param>
internal sealed class PlayerReport(TracoraEventData[] events)
{
    /// <summary>Indices in the device data, which is separated by vertical bars.</summary>
    public const int SlowSeconds = 3, MemoryBefore = 8, MemoryAfter = 9;

    private const int SecondsOfDay = 86_400;

    public readonly TracoraEventData[] events = events;

    /// <summary>The days on which the player has played, counted from 1970.</summary>
    public readonly int[] days = [.. events.Select(sentEvent => (int)(sentEvent.Timestamp / SecondsOfDay)).Distinct()];

    /// <summary>The A/B test in which the player takes part; "none" without one.</summary>
    public string variant => Find("session_start").LastOrDefault()?.Attributes.GetValueOrDefault("variants") is { Length: > 0 } test ? test : "none";

    /// <summary>Whether the player had hardly played before agreeing to send statistics.</summary>
    public bool isNewcomer => Find("session_start").FirstOrDefault() is { } start && ReadNumber(start, "battles") <= 1;

    public IEnumerable<TracoraEventData> Find(string name) => events.Where(sentEvent => sentEvent.Event == name);

    public bool CameBack(int daysLater) => days.Any(day => day > days[0] && day <= days[0] + daysLater);

    public static double ReadNumber(TracoraEventData sentEvent, string key) => ReadNumber(sentEvent.Attributes.GetValueOrDefault(key));

    public static double ReadDevice(TracoraEventData sentEvent, int place)
        => ReadNumber(sentEvent.Attributes.GetValueOrDefault("device")?.Split('|').ElementAtOrDefault(place));

    private static double ReadNumber(string? text) => double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// Reads the statistics of all players in a folder. Duplicates are removed, because a game sends events again if it gets no response.
    /// </summary>
    public static PlayerReport[] ReadAll(string folder)
        => [.. Directory.EnumerateFiles(folder, "*.txt").SelectMany(File.ReadLines).Select(TracoraEventData.Decode).OfType<TracoraEventData>()
            .Where(sentEvent => sentEvent.Attributes.ContainsKey("player"))
            .GroupBy(sentEvent => sentEvent.Attributes["player"])
            .Select(player => new PlayerReport([.. player.DistinctBy(sentEvent => (sentEvent.Timestamp, sentEvent.Id))
            .OrderBy(sentEvent => sentEvent.Timestamp)]))];
}
