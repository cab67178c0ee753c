using System.Collections.Frozen;
using System.Text.Json;
using Server.Store;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Knows in which version of a person each part of their document has last changed. It compares the saved documents, so calls needn't say what they
/// change.
/// </summary>
public sealed class PartVersions
{
    /// <summary>
    /// The runes of the balance count as a part of their own. Some data for clients depends on the runes, but not on the gold, which changes with
    /// nearly every call.
    /// </summary>
    public const string Runes = "balance.runes";

    /// <summary>The parts of a document are the fields of a person.</summary>
    private static readonly FrozenDictionary<string, int> places
        = typeof(Person).GetFields().Select(field => field.Name).Append(Runes).Index().ToFrozenDictionary(part => part.Item, part => part.Index);

    /// <summary>
    /// The checksum of each part, and the version in which it has last changed. After a document was read, that version is unknown. So each checksum
    /// is null at first, and every part counts as new.
    /// </summary>
    private readonly (int? sum, int version)[] parts = new (int?, int)[places.Count];

    /// <param name="hasNewMemory">Whether the text that the client stores has changed, which isn't part of the document.</param>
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

    /// <summary>Marks all parts as changed, since clients may know a state that this server has lost, or never had.</summary>
    public void Renew(int version)
    {
        foreach (ref var part in parts.AsSpan()) part.version = version;
    }

    /// <param name="names">The names of fields, or <see cref="Runes"/>.</param>
    public bool HasChanged(string[] names, int since) => Array.Exists(names, name => parts[places[name]].version > since);

    /// <param name="balance">A copy of the reader at the beginning of the balance, so that the original doesn't move.</param>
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
