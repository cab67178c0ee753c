namespace VL2.Database;

/// <summary>What a kind of gear does in battles. It has the name and the words of the whole kind, whose number it shares.</summary>
public sealed class HeroInventoryCustomRulesInfo : DatabaseServerItemInfo<HeroInventoryCustomRulesInfo>
{
    /// <summary>For each star that the pieces of this kind have together, from the first one on.</summary>
    public HeroPassiveInfo.LevelInfo[] customRules = [];

    public int group => HeroInventoryItemInfo.GetGroup(clientId);

    /// <summary>None without a star. More than the last count as the last.</summary>
    public CustomRule[] GetRules(int stars) => stars < 1 || customRules.Length == 0 ? [] : customRules[int.Min(stars, customRules.Length) - 1].rules;
}
