namespace VL2.ServerApi;

/// <summary>Request to rename the player.</summary>
public sealed class ProfileNameTO : ModelTO
{
    public string? name;
    public bool silent;
}
