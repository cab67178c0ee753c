namespace VL2.ServerApi;

/// <summary>Asks whether the server is there and speaks with this version of the game.</summary>
public sealed class CheckServerTO : ModelTO
{
    public int api = Constants.API_LEVEL;
    public string? client;
    public int versionId;
}
