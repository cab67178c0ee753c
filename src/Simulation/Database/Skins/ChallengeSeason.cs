namespace VL2.Database;

/// <summary>A season of a challenge in which players can win a skin.</summary>
public struct ChallengeSeason
{
    public int challengeId;
    public int seasonId;
}
