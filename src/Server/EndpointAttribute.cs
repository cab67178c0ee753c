namespace Server;

/// <summary>
/// Announces a static method that answers a call. It takes what it needs, in any order: a <see cref="Turn"/> for who has signed in, or
/// else the <see cref="GameServer"/> or the <see cref="Visitor"/>; and the record that the call carries, if there is one. When it
/// can be missing, it has null as its default.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EndpointAttribute(string path, bool changesNobody = false) : Attribute
{
    /// <summary>Nothing of the call or its answer is kept, as for those that only look.</summary>
    public bool changesNobody { get; } = changesNobody;

    public string path { get; } = path;
}
