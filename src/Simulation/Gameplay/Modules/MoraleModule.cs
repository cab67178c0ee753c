using VL2.Database;

namespace VL2.Gameplay.Modules;

/// <summary>Converts morale points into levels, stars and bonuses.</summary>
public sealed class MoraleModule(Battle battle) : ModuleBase(battle)
{
    private readonly MoraleInfo info = battle.setup.morale ?? new();

    public int levelsCount => info.levelsCount;

    /// <summary>The level reached with this number of points; null below the first level.</summary>
    public MoraleInfo.Level? GetLevelFromPoints(float points) => info.GetLevelFromPoints(points);

    public int GetLevelIndexFromPoints(float points, out float progress) => info.GetLevelIndexFromPoints(points, out progress);

    /// <summary>The level plus the progress towards the next one.</summary>
    public float GetMoraleStarsCount(float points) => GetLevelIndexFromPoints(points, out var progress) + progress;

    public float GetMoralePointsFromLevel(float level) => info.GetMoralePointsFromLevel(level);

    public MoraleInfo.Level GetLevelInfo(int level) => info.GetLevelInfo(level);

    public int GetLevelIndex(MoraleInfo.Level level) => info.GetLevelIndex(level);

    public float GetShieldPercent(MoraleInfo.Level? level) => level?.shieldPercent ?? 1f;

    public float GetDamagePercent(MoraleInfo.Level? level) => level?.damagePercent ?? 1f;

    public float GetSpeedPercent(MoraleInfo.Level? level) => level?.speedPercent ?? 1f;
}
