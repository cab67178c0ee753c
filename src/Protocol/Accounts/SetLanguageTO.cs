namespace VL2.ServerApi;

/// <summary>Request to set the language of the account.</summary>
public sealed class SetLanguageTO : ModelTO
{
    public int appLang;
}
