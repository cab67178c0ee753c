/*
 * Checks the creatures and moving skills in a map's environment: the toad, the ways that skills
 * follow, the worms and the gorvak. Each check is independent, so one record can show several
 * errors at once. Worms depend on the ways of autoSkills, which they find by skillType, while legs
 * of a skill find them by index.
 */
using VL2.Database.Map;

namespace VL2.Database.Rules;

internal sealed class MapCreaturesValidator : RecordValidator<MapData>
{
    protected override void Check(MapData map)
    {
        CheckToad(map);
        CheckSkills(map.environment.autoSkills);
        CheckWorms(map.environment);
        // MissingPoints returns a message for each problem, so each is reported as a failure. A
        // map without a gorvak gives an empty list.
        foreach (var error in (map.environment.gorvak?.actionHolders ?? []).SelectMany(phase => phase.actions)
            .SelectMany(action => MissingPoints.Find(action, map)))
            Expect(false, "environment.gorvak", error);
    }

    private void CheckToad(MapData map)
    {
        if (map.environment.toad is not { isEnabled: true } toad) return;
        // zoneType is a set of flags, so a zone that has other types as well still counts.
        Expect(map.zones.list.Exists(zone => (zone.zoneType & ZoneType.Toad) != 0), "environment.toad",
            "A toad catches those in a zone of the type \"Toad\", and there is none");
        Expect(toad is { maxUnits: > 0, attackDuration: > 0, tongueVelocity: > 0 }, "environment.toad",
            "maxUnits, attackDuration and tongueVelocity are above 0");
    }

    private void CheckSkills(AutoSkills skills)
    {
        for (var i = 0; i < skills.skillSplines.Count; i++)
            Expect(skills.skillSplines[i] is { points.Count: > 0, velocity: > 0 }, $"environment.autoSkills.skillSplines.{i}",
                "A way has points, and a velocity above 0");
        // With two skillSplines, the valid indexes are 0 and 1. A skill with an empty order
        // passes.
        for (var i = 0; i < skills.multiSplineSkills.Count; i++)
            Expect(skills.multiSplineSkills[i].order.TrueForAll(leg => leg.splineIndex >= 0 && leg.splineIndex < skills.skillSplines.Count),
                $"environment.autoSkills.multiSplineSkills.{i}", "A splineIndex names one of the skillSplines, from 0 on");
    }

    private void CheckWorms(MapEnvironmentModule environment)
    {
        var worms = environment.worms?.wormConfigs ?? [];
        for (var i = 0; i < worms.Length; i++)
        {
            // One matching way is enough, but it needs two points, although CheckSkills accepts a
            // way with one.
            Expect(environment.autoSkills.skillSplines.Exists(spline => spline.points.Count > 1 && worms[i].splines.Contains(spline.skillType)),
                $"environment.worms.wormConfigs.{i}",
                "A worm crawls along skillSplines: give one a skillType of its own, such as \"SkillSlot1\", and name that in \"splines\"");
            // A missing list fails here just as an empty one does.
            Expect(worms[i] is { undergroundCycles.Length: > 0, onTheGroundCycles.Length: > 0, spawnArmyCycles.Length: > 0 },
                $"environment.worms.wormConfigs.{i}", "A worm needs undergroundCycles, onTheGroundCycles and spawnArmyCycles");
            Expect(worms[i].wormInfo is not { tailData: [] }, $"environment.worms.wormConfigs.{i}", "A worm needs a body: \"tailData\"");
        }
    }
}
