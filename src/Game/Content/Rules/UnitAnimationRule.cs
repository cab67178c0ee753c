/*
 * Checks the speed of a unit's movement, its chain of bases and its factors for directions.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class UnitAnimationRule : RecordRule<UnitAnimation>
{
    protected override void Check(UnitAnimation animation)
    {
        Expect(animation.speed > 0, "speed", "A movement without speed never ends");
        // The loop has to be ruled out first, since the factors are read only if the chain of
        // bases ends. Missing factors fail the pattern just like too few.
        if (IsItsOwnBase(animation)) Expect(false, "baseSource", "The bases lead back to this movement");
        else Expect(animation is { angleFactors.Length: >= UnitInfoAnimated.DIRECTIONS_COUNT, weaponAngleFactors.Length: >= UnitInfoAnimated.DIRECTIONS_COUNT }, "angleFactorsValue", $"angleFactorsValue and weaponAngleFactorsValue need a factor for each of the {UnitInfoAnimated.DIRECTIONS_COUNT} directions");
    }

    private static bool IsItsOwnBase(UnitAnimation animation)
    {
        var seen = new HashSet<UnitAnimation>();
        // Any repeated link ends the walk, even if the loop starts further down and doesn't
        // include the first animation.
        for (var basis = animation; basis is not null; basis = basis.baseSource)
            if (!seen.Add(basis)) return true;
        return false;
    }
}
