using VL2.Managers;

namespace VL2.Database.Map;

/// <summary>The worm of a map, which can differ between difficulties.</summary>
public sealed class WormConfigs
{
    public WormConfig[] wormConfigs = [];

    /// <summary>The worm for a difficulty; if there is none, the worm for all difficulties.</summary>
    public WormConfig? GetByComplexity(AIComplexity complexity)
        => wormConfigs.FirstOrDefault(config => config.complexity == complexity)
            ?? wormConfigs.FirstOrDefault(config => config.complexity == AIComplexity.Any);
}

public sealed class WormConfig
{
    public WormInfo? wormInfo;
    public AIComplexity complexity;

    /// <summary>The types of the paths along which the worm can crawl.</summary>
    public AutoSkills.SkillSpline.SkillType[] splines = [];

    /// <summary>The players whom the worm's armies attack; null or empty for everybody except the neutral side.</summary>
    public PlayerInfo[]? targetPlayers;

    // The durations of the worm's states in seconds, and the sizes of its armies. The intervals of each list are used in turn.
    public Interval[] onTheGroundCycles = [];
    public Interval[] undergroundCycles = [];
    public Interval[] spawnArmyCycles = [];

    public struct Interval
    {
        public float minValue;
        public float maxValue;
    }
}
