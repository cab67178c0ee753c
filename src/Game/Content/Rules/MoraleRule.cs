/*
 * Checks the levels in order, each against the one before, so that the required points start at 0,
 * rise strictly and stay within 8000.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class MoraleRule : RecordRule<MoraleInfo>
{
    private const int FewestLevels = 6;
    private const float MostPoints = 8000;

    protected override void Check(MoraleInfo morale)
    {
        // A missing list counts as empty and fails the minimum of 6.
        var levels = morale.levels ?? [];
        Expect(levels.Length >= FewestLevels, "levels", $"There are stars for {FewestLevels} levels");
        for (var i = 0; i < levels.Length; i++) CheckLevel(levels[i], i == 0 ? null : levels[i - 1], $"levels.{i}");
    }

    private void CheckLevel(MoraleInfo.Level level, MoraleInfo.Level? before, string place)
    {
        float points = level.requiredPoints;
        // Only the first level has none before it. With 0, 100, 100 the third level fails, as
        // equal points are not enough.
        Expect(before == null ? points == 0 : points > before.requiredPoints, place, before == null ? "The first level needs no points" : "Each level needs more points than the one before");
        Expect(points <= MostPoints, place, $"Nobody has more than {MostPoints} points");
        Expect(level.damagePercent > 0 && level.shieldPercent > 0 && level.speedPercent > 0, place, "The bonuses are factors: 0 would stop all units");
        Expect(level.subtractPointsTime > 0, place, "Morale would fall without end");
    }
}
