/*
 * Checks the parameters of one level of a building, and how it connects to the levels next to it.
 * Check begins with the rules for all kinds, then lets CheckUpgrade follow the link to the next
 * level. Houses, towers and smithies get further checks, because only their type makes those
 * numbers matter.
 */
using VL2.Database;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Content.Rules;

internal sealed class BuildingValidator : RecordValidator<BuildingParametersInfo>
{
    /// <summary>The maximum range of a building. Computer players would underestimate a tower with a longer one.</summary>
    private const float LongestRange = 1000;

    protected override void Check(BuildingParametersInfo building)
    {
        Expect(building.type != PointType.None, "type", "What kind of building is it?");
        Expect(building.level > 0, "level", "Levels count from 1");
        Expect(building.maxValue > 0, "maxValue", "A building must hold some units");
        Expect(building.skinsInfo?.header?.data != null, "skinsInfo", "A building needs a look");
        Expect(building.fireRange <= LongestRange, "fireRange", $"No building reaches further than {LongestRange}");
        Expect(building.maxCount != 0, "maxCount", "With 0 players can't build it: write -1 for any number");
        Expect(building.cost >= 0, "cost", "The cost can't be negative");
        // Upgrading is paid with the units inside the level below: if that holds 20, a cost of 20
        // passes and 21 fails. Without such a level, or if it holds nothing, there is no upper
        // limit.
        Expect(building.downgrade is not { maxValue: > 0 } below || building.cost <= below.maxValue, "cost",
            "Players can't pay this: the level below holds fewer units");
        CheckUpgrade(building);
        if (building.type == PointType.House)
            Expect(building.increaseTime > 0, "increaseTime", "The time for each unit must be above 0");
        if (building.type == PointType.Tower) CheckTower(building);
        if (building.type == PointType.Smithy) CheckForge(building);
    }

    private void CheckUpgrade(BuildingParametersInfo building)
    {
        // The last level has no upgrade, and a type of None on either side means there is no real
        // link to test.
        if (building is not { type: not PointType.None, upgrade: { type: not PointType.None } next }) return;
        Expect(next.type == building.type && next.level == building.level + 1, "upgrade", $"{next.name} is not the next level");
        // The links must agree in both directions, since the cost above is checked through the
        // downgrade.
        Expect(next.downgrade == building, "upgrade", $"{next.name} does not name this as its \"downgrade\"");
        Expect(building.CanUpgradeTo(next, null), "upgrades", $"Players can only choose buildings that are listed here, and {next.name} isn't");
    }

    private void CheckTower(BuildingParametersInfo tower)
    {
        Expect(tower.fireRange > 0, "fireRange", "A tower needs a range");
        Expect(tower.firePerSecond > 0, "firePerSecond", "A tower must shoot");
        // The limit itself isn't enough: 200 fails.
        Expect(tower.fireMetersPerSecond > 200, "fireMetersPerSecond", "The shots must be faster than the units that they should hit");
    }

    private void CheckForge(BuildingParametersInfo forge)
    {
        Expect(forge.fireRange > 0, "fireRange", "Computer players need the range of a forge to see its worth");
        // Despite the names, 1 means no change here, and 1.2 means a fifth more.
        Expect(forge.damageGlobalPercent >= 1, "damageGlobalPercent", "This is a factor: less than 1 weakens the owner's units");
        Expect(forge.shieldGlobalPercent >= 1, "shieldGlobalPercent", "This is a factor: less than 1 weakens the owner's units");
    }
}
