namespace VL2.Database;

/// <summary>A skill of a hero's own tree. It works in every match that the hero leads against others.</summary>
public sealed class HeroPassiveInfo : DatabaseServerItemInfo<HeroPassiveInfo>
{
    /// <summary>From the first on that somebody can learn.</summary>
    public LevelInfo[] levels = [];
    public PassiveSkillStrength strength;

    public int maxLevel => levels.Length;

    /// <summary>None for those who haven't learned it. A level beyond the last counts as the last.</summary>
    public CustomRule[] GetLevel(int level) => level < 1 || levels.Length == 0 ? [] : levels[int.Min(level, maxLevel) - 1].rules;

    public sealed class LevelInfo
    {
        public CustomRule[] rules = [];
    }
}
