namespace VL2.ServerApi;

/// <summary>Answer of a merge: the login data of the surviving account.</summary>
public sealed class ProfileMergeResponseTO : ModelTO
{
    public string? secureLink;
    public string? token;
}
