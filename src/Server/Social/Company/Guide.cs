namespace Server.Social;

/// <summary>Whoever has brought a person to the server.</summary>
public sealed class Guide
{
    public long id;

    /// <summary>That the person has fought since.</summary>
    public int battles;

    /// <summary>They know that the person stays.</summary>
    public bool isTold;
}
