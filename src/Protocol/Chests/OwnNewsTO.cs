namespace VL2.ServerApi;

/// <summary>Something that has happened to a player by itself. The server tells it until it hears that they have seen it.</summary>
public abstract class OwnNewsTO : ModelTO
{
    /// <summary>By this number the game says so. 0 for what answers a call, which is told only there.</summary>
    public int newsId;
}
