namespace Server.Social;

/// <summary>Somebody whom a person has brought to the server by their link.</summary>
public sealed class Newcomer
{
    public long id;

    /// <summary>They have fought enough battles for that.</summary>
    public bool stays;
}
