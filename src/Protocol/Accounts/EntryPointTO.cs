namespace VL2.ServerApi;

/// <summary>The first question of a start: where are the servers?</summary>
public sealed class EntryPointTO : ModelTO
{
    public int api = Constants.API_LEVEL;
    public string? client;
    public int devKey;
    public int sysLang;
    public string? platform;
    public string? market;
    public string? deviceInfo;
}
