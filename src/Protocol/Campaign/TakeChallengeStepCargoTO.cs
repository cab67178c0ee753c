namespace VL2.ServerApi;

public sealed class TakeChallengeStepCargoTO : ModelTO
{
    public int challengeId;
    public int[]? stepIndex;
    public bool pass;
}
