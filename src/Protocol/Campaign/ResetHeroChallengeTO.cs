namespace VL2.ServerApi;

public sealed class ResetHeroChallengeTO : ModelTO
{
    public int challengeId;
    public int heroId;
}
