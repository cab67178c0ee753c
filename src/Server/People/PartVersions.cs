using System.Collections.Frozen;
using System.Text.Json;
using Server.Store;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Knows with which version of a person each part of their document has become what it is. It compares what is saved, so nobody has to say
/// what a call has changed.
/// </summary>
public sealed class PartVersions
{
    /// <summary>
    /// The runes of a balance are a part of their own: what is shown to somebody can depend on them, while gold comes and goes with nearly every
    /// call.
    /// </summary>
    public const string Runes = "balance.runes";

    /// <summary>The parts of a document are the fields of a person.</summary>
    private static readonly FrozenDictionary<string, int> places
        = typeof(Person).GetFields().Select(field => field.Name).Append(Runes).Index().ToFrozenDictionary(part => part.Item, part => part.Index);

    /// <summary>
    /// The checksum of each part, and the version with which it has come. Nobody knows what has changed in a document that was just read. So each sum
    /// is null at first, and every part counts as new.
    /// </summary>
    private readonly (int? sum, int version)[] parts = new (int?, int)[places.Count];

    /// <param name="hasNewMemory">Whether the game's memory has changed. It doesn't stand in the document.</param>
    public void Note(ReadOnlySpan<byte> document, int version, bool hasNewMemory)
    {
        Span<int> sums = stackalloc int[parts.Length]; // 0 for parts that are null, which the document leaves out
        var reader = new Utf8JsonReader(document);
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!;
            var place = places.GetValueOrDefault(name, -1);
            reader.Read();
            if (name == nameof(Person.balance)) sums[places[Runes]] = CountRunes(reader);
            var begin = (int)reader.TokenStartIndex;
            reader.Skip();
            if (place >= 0) sums[place] = (int)Checksum.Of(0, document[begin..(int)reader.BytesConsumed]);
        }
        for (var place = 0; place < parts.Length; place++)
            if (parts[place].sum != sums[place]) parts[place] = (sums[place], version);
        if (hasNewMemory) parts[places[nameof(Person.memory)]].version = version;
    }

    /// <summary>Notes that games may know each part as it never was, or is no more.</summary>
    public void Renew(int version)
    {
        foreach (ref var part in parts.AsSpan()) part.version = version;
    }

    /// <param name="names">The names of fields, or <see cref="Runes"/>.</param>
    public bool HasChanged(string[] names, int since) => Array.Exists(names, name => parts[places[name]].version > since);

    /// <param name="balance">A copy of the reader, where the balance begins. The original stays there.</param>
    private static int CountRunes(Utf8JsonReader balance)
    {
        while (balance.Read() && balance.TokenType == JsonTokenType.PropertyName)
        {
            var isFound = balance.ValueTextEquals(nameof(Currency.Runes));
            balance.Read();
            if (isFound) return balance.GetInt32();
        }
        return 0;
    }
}
