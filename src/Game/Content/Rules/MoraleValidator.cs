/*
 * Checks that there are enough levels, that their points rise strictly from 0 to at most 8000, and
 * that their bonuses lie in the range of a factor.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class MoraleValidator : RecordValidator<MoraleInfo>
{
    private const int MinLevels = 6;
    private const float MaxPoints = 8000;

    protected override void Check(MoraleInfo morale)
    {
        var levels = morale.levels ?? [];
        Expect(levels.Length >= MinLevels, "levels", $"There are stars for {MinLevels} levels");
        // The first level gets null as its predecessor, which selects the rule that it needs
        // exactly 0 points.
        for (var i = 0; i < levels.Length; i++) CheckLevel(levels[i], i == 0 ? null : levels[i - 1], $"levels.{i}");
    }

    /// <summary>
    /// Both limits are excluded: 1.05 passes, but a bonus of 5 % written as 5 fails, and so does 0.
    /// </summary>
    private static bool IsFactor(float value) => value is > 0 and < 3;

    private void CheckLevel(MoraleInfo.Level level, MoraleInfo.Level? before, string path)
    {
        float points = level.requiredPoints;
        Expect(before == null ? points == 0 : points > before.requiredPoints, path,
            before == null ? "The first level needs no points" : "Each level needs more points than the one before");
        Expect(points <= MaxPoints, path, $"Players can have at most {MaxPoints} points");
        Expect(IsFactor(level.damagePercent) && IsFactor(level.shieldPercent) && IsFactor(level.speedPercent), path,
            "The bonuses are factors: 1.05 is 5 % more");
        Expect(level.subtractPointsTime > 0, path, "The time until morale falls must be above 0");
    }
}
