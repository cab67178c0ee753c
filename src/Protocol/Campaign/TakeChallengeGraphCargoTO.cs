namespace VL2.ServerApi;

public sealed class TakeChallengeGraphCargoTO : ModelTO
{
    public int challengeId;
    public int nodeId;
}
