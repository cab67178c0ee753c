/*
 * Checks the creature that flies over a map and drops bombs: its lines of flight, speed, health
 * and bombs.
 */
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Content.Rules;

internal sealed class FlyBombValidator : RecordValidator<MapEnvironmentModule.FlyBomb>
{
    protected override void Check(MapEnvironmentModule.FlyBomb creature)
    {
        // A creature that is turned off may keep unfinished values.
        if (!creature.isEnabled) return;
        // A line whose ends are the same has no direction to fly in.
        Expect(creature.rallyPoints is { Length: > 0 } lines && lines.All(line => line.start != line.end), "rallyPoints",
            "It needs lines to fly along, each from its \"start\" to another place as its \"end\"");
        Expect(creature.flyVelocity > 0, "flyVelocity", "The speed must be above 0");
        Expect(creature.gravity < 0, "gravity", "Its bombs wouldn't fall: this must be below 0");
        Expect(creature.health > 0, "health", "The number of hits that it survives must be above 0");
        Expect(creature.minDropBombPeriod > 0, "minDropBombPeriod", "It needs some time between two bombs");
        // With 3 as amplitude.y, a height of 3 fails and 3.5 passes.
        Expect(creature.minDropBombHeight > creature.amplitude.y, "minDropBombHeight",
            "This must be above the second \"amplitude\", or the creature would touch the ground");
    }
}
