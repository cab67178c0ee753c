using Server.People;

namespace Server.Store;

/// <summary>
/// A new document of a person, with the keys that were added and removed, and the letters that they have sent and opened. All of it is saved, or
/// nothing.
/// </summary>
/// <param name="before">The version of the stored document that the change replaces. Null for a new person.</param>
/// <param name="memory">The text that the client stores on the server. Null if it hasn't changed.</param>
public sealed record Change(
    long person, int? before, byte[] document, string? memory, string[] newKeys, string[] oldKeys, StoredLetter[] sent, StoredLetter[] opened)
{
    /// <param name="keys">The person's keys before the change.</param>
    public static Change Of(Person person, params string[] keys)
        => new(person.id, person.savedVersion, PersonSerializer.Write(person), person.memory,
            [.. person.keys.Except(keys)], [.. keys.Except(person.keys)], [.. person.letters.sent], [.. person.letters.opened]);
}

/// <summary>A letter that waits for its receiver.</summary>
/// <param name="number">
/// Rises with each letter of the sender. It is about the time in microseconds, so numbers of different senders can be compared, too.
/// </param>
/// <param name="kind">The name of the letter's class, which is a subclass of <see cref="Letter"/>.</param>
public sealed record StoredLetter(long receiver, long sender, long number, string kind, string text);

/// <summary>Another person already has the key, so nothing of the change was saved.</summary>
public sealed class KeyTakenException(string key) : Exception($"The key {key} belongs to another player");

/// <summary>The store has another version of the person than the one on which the change is based, so nothing of the change was saved.</summary>
public sealed class OutdatedException(long person) : Exception($"Another server has saved player {person} meanwhile");

/// <summary>
/// A server with a newer program has saved the person. This server could drop fields that it doesn't know, so nothing of the change was saved.
/// </summary>
public sealed class NewerProgramException(long person) : Exception($"A newer version of the server has saved player {person}");
