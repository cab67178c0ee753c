namespace VL2.ServerApi;

public sealed class TakeChallengeAllCargoTO : ModelTO
{
    public int challengeId;
}
