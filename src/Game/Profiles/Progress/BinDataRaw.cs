using System.Runtime.InteropServices;
using System.Text;
using KX;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Small values that the game stores for the player on the server, such as which cards are new. They are available on all of the player's machines.
/// </summary>
public sealed class BinDataRaw
{
    private readonly Dictionary<string, long> pairs = [];
    private readonly Dictionary<string, string> pairsStrings = [];

    /// <summary>Raised after the game has set a new value, with the value's key.</summary>
    internal event Action<string>? Changed;

    internal bool isEmpty => pairs.Count + pairsStrings.Count == 0;

    public long Get(string key, long defaultValue = 0) => pairs.GetValueOrDefault(key, defaultValue);

    public string GetString(string key, string defaultValue = "") => pairsStrings.GetValueOrDefault(key, defaultValue);

    public void Set(string key, long value) => Set(pairs, key, value);

    public void SetString(string key, string value) => Set(pairsStrings, key, value);

    /// <summary>Returns all numbers whose keys begin with a text. Each number comes with the rest of its key.</summary>
    public IEnumerable<(string rest, long value)> Find(string beginning)
        => pairs.Where(pair => pair.Key.StartsWith(beginning, StringComparison.Ordinal)).Select(pair => (pair.Key[beginning.Length..], pair.Value));

    /// <summary>Returns all values as one text, in which strings are encoded in Base64.</summary>
    internal string ToText() => JSON.Serialize(new Data
    {
        pairs = [.. pairs.Select(pair => new Number { key = pair.Key, value = pair.Value })],
        pairsStrings = [.. pairsStrings.Select(pair =>
            new Text { key = pair.Key, value = Convert.ToBase64String(Encoding.UTF8.GetBytes(pair.Value)) })],
    });

    /// <summary>Adds all values of a text that <see cref="ToText"/> has created. Incomplete entries are skipped.</summary>
    internal void Read(string? text)
    {
        var data = JSON.Deserialize<Data>(text);
        foreach (var pair in data?.pairs ?? [])
            if (pair?.key != null) pairs[pair.key] = pair.value;
        foreach (var pair in data?.pairsStrings ?? [])
            if (pair is { key: not null, value: not null }) pairsStrings[pair.key] = Decode(pair.value);
    }

    internal void Copy(BinDataRaw other, string key)
    {
        if (other.pairs.TryGetValue(key, out var number)) pairs[key] = number;
        if (other.pairsStrings.TryGetValue(key, out var text)) pairsStrings[key] = text;
    }

    internal void Clear()
    {
        pairs.Clear();
        pairsStrings.Clear();
    }

    private void Set<T>(Dictionary<string, T> values, string key, T value)
    {
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(values, key, out var isKnown);
        if (Utilities.Set(ref known, value) || !isKnown) Changed?.Invoke(key);
    }

    private static string Decode(string text)
    {
        var bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out var length) ? Encoding.UTF8.GetString(bytes, 0, length) : text;
    }

    private sealed class Data
    {
        public Number?[]? pairs;
        public Text?[]? pairsStrings;
    }

    private sealed class Number
    {
        public string? key;
        public long value;
    }

    private sealed class Text
    {
        public string? key, value;
    }
}
