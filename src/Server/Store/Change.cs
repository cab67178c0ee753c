using Server.People;

namespace Server.Store;

/// <summary>All that one call changes. It happens together or not at all.</summary>
public sealed record Change(long person, byte[] document)
{
    public string[] newKeys = [], oldKeys = [];
    public string? press, answer;

    /// <param name="keys">By which the person could be found until now.</param>
    public static Change Of(Person person, string[] keys) => new(person.id, PersonDocument.Write(person))
    {
        newKeys = [.. person.keys.Except(keys)],
        oldKeys = [.. keys.Except(person.keys)],
    };
}
