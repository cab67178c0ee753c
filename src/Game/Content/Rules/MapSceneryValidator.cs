/*
 * Demands a style for the scenery and for each of its regions, and complete movers. Matches the
 * movers' triggers with those of the tutorial steps in both directions, and their groups with the
 * comments of the script's groups. A map without a MapScenery is reported once and checked no
 * further.
 */
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>The landscape of a map must be complete, and its moving things must fit the map's lesson and script.</summary>
internal sealed class MapSceneryValidator : RecordValidator<MapData>
{
    protected override void Check(MapData map)
    {
        Expect(map.frontObjectSource is MapScenery { style: not null }, "frontObjectSource", "A map needs a scenery with a style");
        if (map.frontObjectSource is not MapScenery scenery) return;
        Expect(Array.TrueForAll(scenery.regions, region => region.style != null), "frontObjectSource", "Each region needs a style");
        // A scenery without movers passes, but a mover needs at least one point in its way.
        Expect(scenery.movers.All(mover => mover.way.Length > 0 && mover.speed > 0 && !mover.picture.isEmpty), "frontObjectSource",
            "Each moving thing needs a picture, a way, and a speed above 0");
        var triggers = map.tutorial.FindSteps<AnimationTrigger>().Select(step => step.triggerName).ToArray();
        foreach (var name in triggers)
            Expect(scenery.movers.Any(mover => mover.trigger == name), "tutorial", $"No moving thing on the map has the trigger \"{name}\"");
        foreach (var mover in scenery.movers)
            Expect(mover.trigger == null || triggers.Contains(mover.trigger), "frontObjectSource", $"No lesson uses the trigger \"{mover.trigger}\"");
        // A mover without a group passes; one with a group fails if the map has no triggerInfo.
        foreach (var mover in scenery.movers)
            Expect(mover.group == null || map.bot.triggerInfo?.groups.Any(group => group.comment == mover.group) == true, "frontObjectSource",
                $"There is no group \"{mover.group}\" in the script");
    }
}
