using Server.People;

namespace Server.Store;

/// <summary>
/// A new document of a person, with the keys that lead to them since or no more, and the letters that they have sent and opened. It happens
/// together or not at all.
/// </summary>
/// <param name="before">The version of the person that was read. Null if there was nobody with this number.</param>
/// <param name="memory">What the game remembers. Null if it's still the same.</param>
public sealed record Change(
    long person, int? before, byte[] document, string? memory, string[] newKeys, string[] oldKeys, StoredLetter[] sent, StoredLetter[] opened)
{
    /// <param name="keys">The keys by which the person could be found until now.</param>
    public static Change Of(Person person, params string[] keys)
        => new(person.id, person.savedVersion, PersonDocument.Write(person), person.memory,
            [.. person.keys.Except(keys)], [.. keys.Except(person.keys)], [.. person.letters.sent], [.. person.letters.opened]);
}

/// <summary>A letter that waits for its receiver.</summary>
/// <param name="number">
/// Grows with each letter of the sender. It is about the time in microseconds, so numbers of different people compare, too.
/// </param>
/// <param name="kind">The name of its class.</param>
public sealed record StoredLetter(long receiver, long sender, long number, string kind, string text);

/// <summary>Somebody else has got a key in the same moment, so nothing of the change has happened.</summary>
public sealed class KeyTakenException(string key) : Exception($"Somebody else has the key {key}");

/// <summary>Somebody else has saved the person since they were read, so nothing of the change has happened.</summary>
public sealed class OutdatedException(long person) : Exception($"Person {person} was saved by others meanwhile");

/// <summary>A server with a newer program has saved the person. This one would drop what it doesn't know of them, so nothing has happened.</summary>
public sealed class NewerProgramException(long person) : Exception($"Person {person} was saved by a newer program");
