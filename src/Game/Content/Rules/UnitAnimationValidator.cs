/*
 * Checks an animation's speed, its chain of bases and its factors for directions, in an order that
 * keeps a looping chain from being followed by the getters.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class UnitAnimationValidator : RecordValidator<UnitAnimation>
{
    protected override void Check(UnitAnimation animation)
    {
        Expect(animation.speed > 0, "speed", "A movement without speed never ends");
        var isItsOwnBase = IsItsOwnBase(animation);
        Expect(!isItsOwnBase, "baseSource", "The animation is its own base, directly or through others");
        if (isItsOwnBase) return; // reading angleFactors would overflow the stack
        // Null passes here; only a list that is there but too short is reported.
        Expect(animation.angleFactors is not { Length: < UnitInfoAnimated.DIRECTIONS_COUNT }, "angleFactorsValue",
            $"angleFactorsValue needs a factor for each of the {UnitInfoAnimated.DIRECTIONS_COUNT} directions");
    }

    private static bool IsItsOwnBase(UnitAnimation animation)
    {
        var seen = new HashSet<UnitAnimation>();
        // With A based on B and B on A, the third step meets A again and returns true. Without the
        // set, this walk would never end.
        for (var basis = animation; basis is not null; basis = basis.baseSource)
            if (!seen.Add(basis)) return true;
        return false;
    }
}
