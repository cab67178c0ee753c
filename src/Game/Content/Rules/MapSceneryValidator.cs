using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>The landscape of a map must be complete, and its moving things must fit the map's lesson and script.</summary>
internal sealed class MapSceneryValidator : RecordValidator<MapData>
{
    protected override void Check(MapData map)
    {
        Expect(map.frontObjectSource is MapScenery { style: not null }, "frontObjectSource",
            "What does the land look like? Name its scenery, and the style of that");
        if (map.frontObjectSource is not MapScenery scenery) return;
        Expect(Array.TrueForAll(scenery.regions, region => region.style != null), "frontObjectSource", "Which country is this part of the land?");
        Expect(scenery.movers.All(mover => mover.way.Length > 0 && mover.speed > 0 && !mover.picture.isEmpty), "frontObjectSource",
            "What moves here, from where to where, and how fast?");
        var triggers = map.tutorial.FindSteps<AnimationTrigger>().Select(step => step.triggerName).ToArray();
        foreach (var name in triggers)
            Expect(scenery.movers.Any(mover => mover.trigger == name), "tutorial", $"Nothing on the map waits for \"{name}\"");
        foreach (var mover in scenery.movers)
            Expect(mover.trigger == null || triggers.Contains(mover.trigger), "frontObjectSource", $"No lesson sets off \"{mover.trigger}\"");
        foreach (var mover in scenery.movers)
            Expect(mover.group == null || map.bot.triggerInfo?.groups.Any(group => group.comment == mover.group) == true, "frontObjectSource",
                $"There is no group \"{mover.group}\" in the script");
    }
}
