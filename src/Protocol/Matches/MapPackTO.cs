namespace VL2.ServerApi;

/// <summary>A map that a player has made.</summary>
public sealed class MapPackTO : ModelTO
{
    /// <summary>Names exactly this state of it.</summary>
    public string? mark;

    /// <summary>Its file, as Base64 text.</summary>
    [HoldsData] public string? pack;

    // How the host of a room wants to play there.
    public int mode;
    public int winMode;
}
