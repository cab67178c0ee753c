namespace VL2.Database;

/// <summary>The rules that a hero brings into a battle at each rank.</summary>
public sealed class HeroCustomRulesInfo : DatabaseServerItemInfo<HeroCustomRulesInfo>
{
    public CustomRulePerRank[]? customRulesForRanks;

    public struct CustomRulePerRank
    {
        public int rank;
        public CustomRulesInfo? customRulesInfo;
    }
}
