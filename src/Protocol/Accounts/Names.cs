namespace VL2.ServerApi;

/// <summary>Request to rename the player.</summary>
public sealed class ProfileNameTO : ModelTO
{
    public string? name;
    public bool silent;
}

public sealed class ProfileNameResponseTO : ModelTO
{
    public string? name;
    public int renamePrice;
}

/// <summary>Request to set the language of the account.</summary>
public sealed class SetLanguageTO : ModelTO
{
    public int appLang;
}
