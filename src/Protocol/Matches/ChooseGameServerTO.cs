namespace VL2.ServerApi;

/// <summary>Request for a match server for a battle.</summary>
public sealed class ChooseGameServerTO : ModelTO
{
    public int matcher;
    public int mapId;
    public int mode;
    public int winMode;
    public int conditions;
    public string? group;
    public int playersCount;
    public int heroClientId;

    /// <summary>Names the rules and records of the client. Whose are others would play another match.</summary>
    public string? exact;
}
