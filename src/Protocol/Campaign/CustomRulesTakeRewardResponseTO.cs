namespace VL2.ServerApi;

public sealed class CustomRulesTakeRewardResponseTO : ModelTO
{
    public DropItemResponseTO[]? drops;
}
