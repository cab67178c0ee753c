/*
 * Compares the scenery of a map with its tutorial, its bot script and its routes. Triggers must
 * match in both directions between lessons and movers, and a mover's group must appear as the
 * comment of a group in the script. Then each route is sampled along a lane, and the samples are
 * looked up in the barriers of the scenery.
 */
using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Routes;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>What a map shows and where armies walk are drawn apart, so they have to fit together.</summary>
internal sealed class MapSceneryRule : RecordRule<MapData>
{
    private const float Step = 20;

    protected override void Check(MapData map)
    {
        Expect(map.frontObjectSource is MapScenery { style: not null }, "frontObjectSource",
            "What does the land look like? Name its scenery, and the style of that");
        // The checks below read the scenery; its absence is reported above.
        if (map.frontObjectSource is not MapScenery scenery) return;
        Expect(scenery.movers.All(mover => mover.way.Length > 0 && mover.speed > 0 && !mover.picture.isEmpty), "frontObjectSource",
            "What moves here, from where to where, and how fast?");
        var triggers = map.tutorial.beforeBattleChapters.Concat(map.tutorial.tutorialChapters).SelectMany(chapter => chapter.steps)
            .OfType<AnimationTrigger>().Select(step => step.triggerName).ToArray();
        foreach (var name in triggers)
            Expect(scenery.movers.Any(mover => mover.trigger == name), "tutorial", $"Nothing on the map waits for \"{name}\"");
        foreach (var mover in scenery.movers)
            Expect(mover.trigger == null || triggers.Contains(mover.trigger), "frontObjectSource", $"No lesson sets off \"{mover.trigger}\"");
        // Without a triggerInfo the comparison yields null, not true, so a mover with a group
        // fails.
        foreach (var mover in scenery.movers)
            Expect(mover.group == null || map.bot.triggerInfo?.groups.Any(group => group.comment == mover.group) == true, "frontObjectSource",
                $"There is no group \"{mover.group}\" in the script");
        using var barriers = Barriers.FindImpassable(scenery);
        for (var i = 0; i < map.routes.list.Count; i++)
        {
            // The cast to a nullable type makes FirstOrDefault give null when no place is barred.
            // A plain Vector2 would give its default, which looks like a real place.
            var barred = WalkAlong(map.routes.list[i]).Cast<Vector2?>().FirstOrDefault(place => IsBarred(place!.Value));
            Expect(barred == null, $"routes.list.{i}",
                $"Armies walk through water or a cliff at {barred?.x:0}, {barred?.y:0}: make it an obstacle, or draw a crossing");
        }

        bool IsBarred(Vector2 place)
        {
            var at = GroundFrame.ToPicture(place);
            return barriers.Contains(at.X, at.Y);
        }
    }

    private static IEnumerable<Vector2> WalkAlong(MapRoutesModule.SplineRouteInfo route)
    {
        // A route with fewer than two points yields no places, so it passes here.
        if (route.points.Count < 2) return [];
        var lane = new Spline(route, 1, new LaneSettings()).subSplines[0];
        // A lane with a length of 100 gives places at 0, 20, 40, 60 and 80.
        return Enumerable.Range(0, (int)(lane.length / Step)).Select(i => lane.GetPosition(i * Step, out _));
    }
}
