/*
 * Checks that a unit has a picture in the first frame of its first animation, and the three
 * animations that it can't do without. Null anywhere along these paths fails the patterns.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class UnitRule : RecordRule<UnitInfo>
{
    protected override void Check(UnitInfo unit)
    {
        Expect(unit.animatedInfoSource?.animations is [{ frames: [{ textures.Length: > 0 }, ..] }, ..], "animatedInfoSource",
            "A unit needs a picture");
        Expect(unit.animations is { walk: not null, upgrading: not null, downgrading: not null }, "animations",
            "A unit must be able to walk, upgrade and downgrade");
    }
}
