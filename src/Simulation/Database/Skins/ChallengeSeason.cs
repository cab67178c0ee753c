namespace VL2.Database;

/// <summary>When players of a challenge can win a skin.</summary>
public struct ChallengeSeason
{
    public int challengeId;
    public int seasonId;
}
