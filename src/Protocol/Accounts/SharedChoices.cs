namespace VL2.ServerApi;

/// <summary>What everybody may see of somebody beside their name. It travels as a text within other records, so its keys are short.</summary>
public sealed class SharedChoices
{
    /// <summary>The number of a sign beside their picture.</summary>
    public int c;

    /// <summary>Only friends can invite them to matches of their own making.</summary>
    public bool i;

    /// <summary>Nobody can invite them.</summary>
    public bool n;

    /// <summary>They look after the server: it says so, whatever a player sends.</summary>
    public bool a;
}

public sealed class ProfileSetSharedDataTO : ModelTO
{
    public string? data;
}
