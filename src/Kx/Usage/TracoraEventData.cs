using System.Security.Cryptography;
using System.Text.Json;
using KX.Engine;

namespace Tracora;

/// <summary>An analytics event, written as one line of text. Long texts are cut.</summary>
/// <param name="Timestamp">Seconds since 1970.</param>
/// <param name="Id">A random number that identifies the event if it is sent twice.</param>
public sealed record TracoraEventData(long Timestamp, int Id, string Event, string App, IReadOnlyDictionary<string, string> Attributes)
{
    private const int MaxAttributes = 30, MaxFieldLength = 32, MaxValueLength = 128;

    private static readonly long latest = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    public static TracoraEventData Create(string app, string name, IEnumerable<(string key, string value)> attributes)
        => new(WallClock.UtcNow.ToUnixTimeSeconds(), RandomNumberGenerator.GetInt32(int.MaxValue), ToField(name), ToField(app),
            Clean(attributes));

    public string Encode() => JsonSerializer.Serialize(new object[] { Timestamp, Id, Event, App, Attributes });

    /// <returns>Null if the text isn't an event. The text is untrusted input, so long values are cut and unusual characters removed.</returns>
    public static TracoraEventData? Decode(string line)
    {
        try
        {
            using var text = JsonDocument.Parse(line);
            var root = text.RootElement;
            if (root.GetArrayLength() != 5) return null;
            var time = long.Clamp(root[0].GetInt64(), 0, latest);
            return new(time, root[1].GetInt32(), ToField(root[2].GetString() ?? ""), ToField(root[3].GetString() ?? ""),
                Clean(root[4].EnumerateObject().Select(member => (member.Name, member.Value.ToString()))));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }

    private static Dictionary<string, string> Clean(IEnumerable<(string key, string value)> attributes)
    {
        var clean = new Dictionary<string, string>();
        foreach (var (key, value) in attributes.Take(MaxAttributes)) clean[ToField(key)] = ToValue(value);
        return clean;
    }

    private static string ToField(string name)
        => string.Concat(name.Select(character => character is ' ' or '-' ? '_' : character)
            .Where(character => char.IsAsciiLetterOrDigit(character) || character == '_')
            .Take(MaxFieldLength)).ToLowerInvariant();

    private static string ToValue(string value) => string.Concat(value.Where(character => character is >= ' ' and <= '~').Take(MaxValueLength));
}
