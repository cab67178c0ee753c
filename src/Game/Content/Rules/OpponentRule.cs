/*
 * Checks the delays, the worth of buildings and the attack distance of a computer opponent.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class OpponentRule : RecordRule<AI6ComplexityInfo>
{
    protected override void Check(AI6ComplexityInfo opponent)
    {
        var shared = opponent.shared;
        // Equal delays pass. As maxDelay is at least minDelay, it is above 0 too.
        Expect(shared.minDelay > 0 && shared.maxDelay >= shared.minDelay, "shared",
            "How many seconds does it take to decide? From \"minDelay\", more than 0, to \"maxDelay\"");
        Expect(opponent.worth.villages.Length > 0, "worth", "What are buildings worth to it? Mostly what \"opponents/worth\" says");
        Expect(shared.attackDistanceSafety <= 1, "shared.attackDistanceSafety", "Beyond 1 it never attacks");
    }
}
