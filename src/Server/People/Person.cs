namespace Server.People;

/// <summary>
/// All that the server remembers of one person, saved as JSON. Its parts are plain classes with public fields; whatever an older
/// document doesn't have yet keeps the value that its class gives it.
/// </summary>
public sealed class Person
{
    public long id;
    public string? name;

    /// <summary>By these the server and others find this person: see <see cref="Key"/>.</summary>
    public List<string> keys = [];

    /// <summary>Null for guests.</summary>
    public Password? password;

    public PersonalClock clock = new();

    /// <summary>Where their random numbers stand.</summary>
    public ulong chance;

    public Answers answers = new();

    /// <summary>This document is an older one, from before the store was damaged, and the person doesn't know it yet.</summary>
    public bool isRestored;
}
