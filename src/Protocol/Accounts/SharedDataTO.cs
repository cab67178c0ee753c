namespace VL2.ServerApi;

/// <summary>Details of a player that the clients of others receive, too. They are sent as text within other records, so the keys are short.</summary>
public sealed class SharedDataTO
{
    /// <summary>The id of the sign in the corner of the player's picture.</summary>
    public int c;

    /// <summary>Whether only friends can invite the player.</summary>
    public bool i;

    /// <summary>Whether nobody can invite the player.</summary>
    public bool n;

    /// <summary>Whether the player is an administrator. The server sets this, and ignores what the client sends.</summary>
    public bool a;
}

public sealed class ProfileSetSharedDataTO : ModelTO
{
    public string? data;
}
