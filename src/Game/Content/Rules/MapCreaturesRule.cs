/*
 * Checks the toad of a map only if it is enabled; a map without one passes.
 */
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Content.Rules;

internal sealed class MapCreaturesRule : RecordRule<MapData>
{
    protected override void Check(MapData map)
    {
        if (map.environment.toad is not { isEnabled: true } toad) return;
        // The type is a set of flags, so a zone that combines Toad with others counts too.
        Expect(map.zones.list.Exists(zone => (zone.zoneType & ZoneType.Toad) != 0), "environment.toad", "A toad catches those in a zone of the type \"Toad\", and there is none");
        Expect(toad is { maxUnits: > 0, attackDuration: > 0, tongueVelocity: > 0 }, "environment.toad", "maxUnits, attackDuration and tongueVelocity are above 0");
    }
}
