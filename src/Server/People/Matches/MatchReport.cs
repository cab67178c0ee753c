namespace Server.People;

/// <summary>What a referee says of one person at the end of a match.</summary>
public sealed class MatchReport
{
    public required PlayedMatch match;
    public int heroId;
    public bool won;

    /// <summary>Somebody has won, so it wasn't just left.</summary>
    public bool isDecided;

    /// <summary>What was counted, by <see cref="VL2.Gameplay.PlayerStatistic.Key"/>.</summary>
    public float[] counts = [];
}
