namespace VL2.ServerApi;

/// <summary>An arena.</summary>
public sealed class ArenaTO : ModelTO
{
    public BoardTO? board;
    public int conditions;
    public long finishTs;
}
