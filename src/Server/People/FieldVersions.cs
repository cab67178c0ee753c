using System.Collections.Frozen;
using System.Text.Json;
using Server.Store;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Knows in which version of a person each part of their document has last changed. It compares the saved documents, so calls needn't say what they
/// change.
/// </summary>
public sealed class FieldVersions
{
    /// <summary>
    /// The runes in the balance count as a part of their own, since some data for clients depends on the runes, but not on the other currencies.
    /// </summary>
    public const string Runes = "balance.runes";

    /// <summary>The index of each part in <see cref="parts"/>. The parts are the fields of a person, and <see cref="Runes"/>.</summary>
    private static readonly FrozenDictionary<string, int> places
        = typeof(Person).GetFields().Select(field => field.Name).Append(Runes).Index().ToFrozenDictionary(part => part.Item, part => part.Index);

    /// <summary>
    /// The checksum of each part, and the version in which the part has last changed. The checksums are null at first, so all parts of a newly read
    /// document count as changed.
    /// </summary>
    private readonly (int? sum, int version)[] parts = new (int?, int)[places.Count];

    /// <param name="hasNewMemory">
    /// Whether the text that the client stores on the server counts as changed. It isn't part of the document, so it can't be compared here.
    /// </param>
    public void Update(ReadOnlySpan<byte> document, int version, bool hasNewMemory)
    {
        Span<int> sums = stackalloc int[parts.Length]; // 0 for parts that the document doesn't contain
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

    /// <summary>Marks all parts as changed, since clients may know a later state, which the server has lost.</summary>
    public void MarkAllChanged(int version)
    {
        foreach (ref var part in parts.AsSpan()) part.version = version;
    }

    /// <param name="names">The names of fields of <see cref="Person"/>, or <see cref="Runes"/>.</param>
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
