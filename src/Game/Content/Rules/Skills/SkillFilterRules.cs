/*
 * Checks the filters that choose buildings, units and zones as targets of skills. Each validator
 * looks at one filter by itself; whether it suits an effect is not decided here.
 */
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Content.Rules.Skills;

// These rules report filters that can't find any targets, or whose settings make no sense.

internal sealed class SkillPointsFilterValidator : RecordValidator<SkillPointsFilterBase>
{
    protected override void Check(SkillPointsFilterBase filter)
    {
        // Negative ranges pass, as -1 stands for the whole map.
        Expect(filter.inRange != 0, "inRange", "Nothing lies in a range of 0; -1 is the whole map");
        Expect(!filter.checkInRect, "checkInRect", "Buildings are found within a range only");
        Expect(filter.typeFilter != PointInfo.Type.None, "typeFilter", "No building is of this type");
        Expect(filter.raceFilter != 0, "raceFilter", "No building belongs to this race");
        // A "levelTo" below 1 sets no upper limit: from 3 to 0 passes, but from 3 to 2 is
        // reported.
        Expect(filter.levelTo < 1 || filter.levelFrom <= filter.levelTo, "levelTo", "\"levelTo\" can't be lower than \"levelFrom\"");
        Expect(filter is not SkillPointsFilter { maxAmount: 0 }, "maxAmount", "It never finds any; -1 is all");
    }
}

internal sealed class SkillUnitsFilterValidator : RecordValidator<SkillUnitsFilter>
{
    protected override void Check(SkillUnitsFilter filter)
    {
        // A range of 0 is fine if it grows or has a ring, since the area then doesn't stay empty.
        Expect(filter.inRange != 0 || filter.ringWidth > 0 || filter.rangeVelocity > 0, "inRange",
            "A range of 0 contains no units; -1 is the whole map");
        // The whole map can neither grow nor have a ring: -1 with a "ringWidth" of 2 is reported.
        Expect(filter.inRange >= 0 || (filter.ringWidth <= 0 && filter.rangeVelocity <= 0), "inRange",
            "A growing range or a ring needs an \"inRange\" of 0 or more");
        // The rectangle requires a negative "inRange", so by the check before it can't be combined
        // with a ring or a growing range.
        Expect(!filter.checkInRect || filter is { inRange: < 0, inRect: { x: > 0, y: > 0 } }, "inRect",
            "A rectangle needs a width and a height, and counts instead of an \"inRange\"");
    }
}

internal sealed class SkillZoneFilterValidator : RecordValidator<SkillZoneFilter>
{
    protected override void Check(SkillZoneFilter filter) => Expect(filter.zoneType != ZoneType.None, "zoneType", "The type of zone is missing");
}
