namespace VL2.ServerApi;

public sealed class CustomRulesTakeRewardTO : ModelTO
{
    public int id;
    public int index;
    public int dropIndex;
}
