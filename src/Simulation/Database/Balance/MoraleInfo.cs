using KX.Content;

namespace VL2.Database;

/// <summary>The levels of morale, from the lowest to the highest.</summary>
public sealed class MoraleInfo : DatabaseItem<MoraleInfo>
{
    public Level[]? levels;

    public int levelsCount => levels?.Length ?? 0;

    public Level GetLevelInfo(int index) => levels![int.Clamp(index, 0, levelsCount - 1)];

    public float GetMoralePointsFromLevel(float level)
    {
        if (levelsCount == 0) return 0;
        var i = int.Max((int)level, 0);
        if (i >= levelsCount - 1) return levels![^1].requiredPoints;
        float from = levels![i].requiredPoints, to = levels[i + 1].requiredPoints;
        return from + float.Clamp(level - i, 0, 1) * (to - from);
    }

    /// <summary>The level reached with these points; null below the first level.</summary>
    public Level? GetLevelFromPoints(float points)
    {
        var index = GetLevelIndexFromPoints(points, out _);
        return levelsCount == 0 || index < 0 ? null : levels![index];
    }

    public int GetLevelIndex(Level level) => int.Max(0, Array.IndexOf(levels ?? [], level));

    /// <summary>Returns -1 below the first level. <paramref name="progress"/> is the share of the way to the next level.</summary>
    public int GetLevelIndexFromPoints(float points, out float progress)
    {
        progress = 0;
        if (levelsCount == 0) return 0;
        var next = 0;
        while (next < levelsCount && levels![next].requiredPoints <= points) next++;
        if (next == levelsCount) return levelsCount - 1;
        float needed = levels![next].requiredPoints;
        progress = next == 0 ? points / needed : 1 - (needed - points) / (needed - levels[next - 1].requiredPoints);
        return next - 1;
    }

    public sealed class Level
    {
        public OverridableFloat requiredPoints;

        // How morale falls by itself on this level.
        public OverridableFloat subtractPointsTime;
        public OverridableInt subtractPointsValue;
        public OverridableFloat subtractCooldown;

        public OverridableFloat damagePercent;
        public OverridableFloat shieldPercent;
        public OverridableFloat speedPercent;
    }
}
