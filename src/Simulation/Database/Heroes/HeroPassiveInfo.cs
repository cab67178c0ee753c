namespace VL2.Database;

/// <summary>A skill of a hero's own tree. It works in every match that the hero leads against others.</summary>
public sealed class HeroPassiveInfo : DatabaseServerItemInfo<HeroPassiveInfo>
{
    /// <summary>The first one is for those who haven't learned it, and changes nothing.</summary>
    public LevelInfo[] levels = [];
    public PassiveSkillStrength strength;

    public int maxLevel => levels.Length - 1;

    public CustomRulesInfo? GetLevel(int level) => level < 0 || level >= levels.Length ? null : levels[level].customRulesInfo;

    public struct LevelInfo
    {
        public CustomRulesInfo? customRulesInfo;
    }
}
