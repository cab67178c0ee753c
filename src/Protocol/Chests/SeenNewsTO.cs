namespace VL2.ServerApi;

/// <summary>What a player has seen, by the numbers of <see cref="OwnNewsTO"/>.</summary>
public sealed class SeenNewsTO : ModelTO
{
    public int[]? ids;
}
