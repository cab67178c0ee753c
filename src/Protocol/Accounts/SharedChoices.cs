namespace VL2.ServerApi;

/// <summary>What everybody may see of a player besides their name. It is sent as text within other records, so its keys are short.</summary>
public sealed class SharedChoices
{
    /// <summary>The number of a sign beside their picture.</summary>
    public int c;

    /// <summary>Only friends can invite them to custom matches.</summary>
    public bool i;

    /// <summary>Nobody can invite them.</summary>
    public bool n;

    /// <summary>Whether they are an administrator. The server sets this, whatever a player sends.</summary>
    public bool a;
}

public sealed class ProfileSetSharedDataTO : ModelTO
{
    public string? data;
}
