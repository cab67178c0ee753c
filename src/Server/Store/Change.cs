using Server.People;

namespace Server.Store;

/// <summary>
/// A new document of a person, with the keys that lead to them since or no more, and the letters that they have sent and opened. It happens
/// together or not at all.
/// </summary>
/// <param name="before">The version of the person that was read. Null if there was nobody with this number.</param>
/// <param name="memory">Null if it's still the same.</param>
public sealed record Change(
    long person, int? before, byte[] document, string? memory, string[] newKeys, string[] oldKeys, StoredLetter[] sent, StoredLetter[] opened)
{
    /// <param name="keys">By which the person could be found until now.</param>
    public static Change Of(Person person, params string[] keys)
        => new(person.id, person.savedVersion, PersonDocument.Write(person), person.memory,
            [.. person.keys.Except(keys)], [.. keys.Except(person.keys)], [.. person.letters.sent], [.. person.letters.opened]);
}
