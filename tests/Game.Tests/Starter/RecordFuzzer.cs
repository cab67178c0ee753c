using System.Text.Json;
using System.Text.Json.Nodes;

namespace Game.Tests.Starter;

/// <summary>Breaks single entries of valid records.</summary>
internal sealed class RecordFuzzer(int seed)
{
    private const int MostAtOnce = 8;

    private readonly Random random = new(seed);

    /// <summary>How many entries are added to a list.</summary>
    public int many { private get; init; } = 3000;

    /// <summary>The length of the longest text.</summary>
    public int longest { private get; init; } = 100_000;

    /// <summary>The paths of the broken entries, and their new values.</summary>
    public List<string> done { get; } = [];

    /// <summary>Breaks every second answer.</summary>
    public string Spoil(string path, string answer)
    {
        if (random.Next(2) == 0 || JsonNode.Parse(answer) is not JsonObject envelope || envelope["data"] is not { } data) return answer;
        SpoilRecord(path, data);
        return envelope.ToJsonString();
    }

    /// <param name="name">The record's name in <see cref="done"/>.</param>
    public void SpoilRecord(string name, JsonNode record)
    {
        for (var i = random.Next(MostAtOnce); i >= 0; i--)
        {
            JsonNode[] parts = [.. FindAll(record).Where(part => part.Parent != null && part != record)];
            if (parts.Length == 0) break;
            var part = parts[random.Next(parts.Length)];
            done.Add($"{name} {part.GetPath()}: {Break(part)}");
        }
    }

    private static IEnumerable<JsonNode> FindAll(JsonNode? part) => part switch
    {
        null => [],
        JsonObject record => record.SelectMany(member => FindAll(member.Value)).Prepend(part),
        JsonArray list => list.SelectMany(FindAll).Prepend(part),
        _ => [part],
    };

    private string Break(JsonNode part)
    {
        if (part is JsonArray list && random.Next(2) == 0)
        {
            var item = list.Count == 0 || random.Next(2) == 0 ? random.Next(2) == 0 ? null : "{}" : list[random.Next(list.Count)]?.ToJsonString();
            var count = random.Next(2) == 0 ? 1 : many;
            for (var i = 0; i < count; i++) list.Add(item == null ? null : JsonNode.Parse(item));
            return $"{count} more";
        }
        if (part.Parent is JsonObject record && random.Next(10) == 0)
        {
            record.Remove(part.GetPropertyName());
            return "missing";
        }
        var other = part.GetValueKind() == JsonValueKind.Number && random.Next(4) > 0 ? MakeNumber() : MakeOther();
        part.ReplaceWith(other);
        return other?.ToJsonString() is { Length: < 50 } text ? text : other == null ? "null" : "long text";
    }

    private JsonValue MakeNumber()
    {
        long[] numbers = [0, -1, int.MinValue, int.MaxValue, long.MaxValue, random.Next(100)];
        return JsonValue.Create(numbers[random.Next(numbers.Length)]);
    }

    private JsonNode? MakeOther() => random.Next(6) switch
    {
        0 => new JsonObject(),
        1 => new JsonArray(),
        2 => "",
        3 => new string('W', longest),
        4 => MakeNumber(),
        _ => null,
    };
}
