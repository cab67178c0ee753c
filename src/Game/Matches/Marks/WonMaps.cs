using System.Text.Json;
using System.Text.Json.Serialization;
using VL2.Database.Map;
using VL2.Managers;

namespace VL2.Matches;

/// <summary>On which maps somebody has beaten computer players of which strength, and in how many seconds at best.</summary>
public sealed class WonMaps
{
    private static readonly JsonSerializerOptions format = new()
    {
        Converters = { new JsonStringEnumConverter(allowIntegerValues: false) },
    };

    private readonly Dictionary<(int map, AIComplexity strength), int> bestTimes = [];

    public bool isEmpty => bestTimes.Count == 0;

    /// <summary>Tells what is new about a victory.</summary>
    public Victory Add(int mapId, AIComplexity strength, int seconds)
    {
        if (!MapPointsModule.complexityTypes.Contains(strength)) return new(strength, seconds); // no computer players
        var best = GetBestTime(mapId, strength);
        var victory = new Victory(strength, seconds) { isFirst = !IsWon(mapId, strength), isFastest = seconds < best };
        bestTimes[(mapId, strength)] = int.Min(seconds, best ?? int.MaxValue);
        return victory;
    }

    /// <summary>Whoever has beaten the strong has beaten the weak.</summary>
    public bool IsWon(int mapId, AIComplexity strength) => GetStrongest(mapId) >= strength;

    /// <summary>The strongest who were beaten there.</summary>
    public AIComplexity? GetStrongest(int mapId)
        => bestTimes.Keys.Where(won => won.map == mapId).Max(won => (AIComplexity?)won.strength);

    public int? GetBestTime(int mapId, AIComplexity strength)
        => bestTimes.TryGetValue((mapId, strength), out var seconds) ? seconds : null;

    public string ToJson()
        => JsonSerializer.Serialize(bestTimes.Select(won => new Entry(won.Key.map, won.Key.strength, won.Value)), format);

    /// <summary>Leaves out what it doesn't understand.</summary>
    public static WonMaps FromJson(string? text)
    {
        var maps = new WonMaps();
        foreach (var element in Read<JsonElement[]>(text) ?? [])
            if (Read<Entry>(element.GetRawText()) is { seconds: > 0 } entry) maps.Add(entry.map, entry.strength, entry.seconds);
        return maps;
    }

    private static T? Read<T>(string? text) where T : class
    {
        try
        {
            return text == null ? null : JsonSerializer.Deserialize<T>(text, format);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record Entry(int map, AIComplexity strength, int seconds);
}
