namespace VL2.ServerApi;

public sealed class TakeChallengeStepCargoResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
