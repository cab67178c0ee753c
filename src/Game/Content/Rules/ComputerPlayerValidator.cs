/*
 * Checks the opponents that the computer plays, and the tables by which they value buildings.
 * ComputerPlayerValidator looks at the settings of an opponent, and BuildingWorthValidator at the
 * rows of a table.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class ComputerPlayerValidator : RecordValidator<AI6ComplexityInfo>
{
    protected override void Check(AI6ComplexityInfo opponent)
    {
        var shared = opponent.shared;
        // Equal delays pass, which makes the time to decide constant.
        Expect(shared.minDelay > 0 && shared.maxDelay >= shared.minDelay, "shared",
            "How many seconds does it take to decide? From \"minDelay\", more than 0, to \"maxDelay\"");
        Expect(opponent.worth.villages.Length > 0, "worth", "The worth of buildings is missing. Most opponents use \"opponents/worth\"");
        Expect(shared.attackDistanceSafety <= 1, "shared.attackDistanceSafety", "Above 1 the opponent never attacks");
    }
}

/// <summary>Each row of numbers must contain at least the one that applies while the AI has no forge.</summary>
internal sealed class BuildingWorthValidator : RecordValidator<AI6BuildingWorth>
{
    protected override void Check(AI6BuildingWorth worth)
    {
        CheckLevels(worth.villages, "villages");
        CheckLevels(worth.upgrades, "upgrades");
        CheckRanks(worth.newVillage, "newVillage");
        CheckRanks(worth.newSmithy, "newSmithy");
        CheckRanks(worth.newTower, "newTower");
    }

    private void CheckLevels(float[][] levels, string field)
    {
        // The index becomes part of the path, so an empty third row of villages is reported as
        // "villages.2".
        for (var i = 0; i < levels.Length; i++) CheckRanks(levels[i], $"{field}.{i}");
    }

    /// <summary>
    /// The position in a row is the number of forges: in 5, 3 the worth is 5 without a forge and 3
    /// with one.
    /// </summary>
    private void CheckRanks(float[] ranks, string field)
        => Expect(ranks.Length > 0, field,
            "The list needs at least one number, the worth without a forge. Further numbers are for one forge, two, and so on");
}
