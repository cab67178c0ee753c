/*
 * Samples each route along a lane, converts the samples to picture coordinates and reports the
 * first one that lies in a barrier of the scenery.
 */
using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;
using VL2.Views.Ground;

namespace VL2.Content.Rules;

/// <summary>The routes of a map must not cross terrain where armies can't walk, such as water or a cliff.</summary>
internal sealed class PassableRoutesValidator : RecordValidator<MapData>
{
    private const float Step = 20;

    public override bool needsGame => true;

    protected override void Check(MapData map)
    {
        if (map.frontObjectSource is not MapScenery scenery) return;
        // One set of barriers serves all routes. It is disposed when Check ends, so IsBarred must
        // not be called later.
        using var barriers = BarrierFinder.FindImpassable(scenery);
        for (var i = 0; i < map.routes.list.Count; i++)
        {
            // Places are computed only until a barred one is found. The nullable cast makes "none"
            // null instead of a default position.
            var barred = WalkAlong(map.routes.list[i]).Cast<Vector2?>().FirstOrDefault(position => IsBarred(position!.Value));
            Expect(barred == null, $"routes.list.{i}",
                $"Armies walk through water or a cliff at {barred?.x:0}, {barred?.y:0}: make it an obstacle, or draw a crossing");
        }

        bool IsBarred(Vector2 position)
        {
            var at = GroundCoordinates.ToPicture(position);
            return barriers.Contains(at.X, at.Y);
        }
    }

    private static IEnumerable<Vector2> WalkAlong(MapRoutesModule.SplineRouteInfo route)
    {
        // Too few points for a lane: the route yields no places and passes.
        if (route.points.Count < 2) return [];
        var lane = new Spline(route, 1, new LaneSettings()).subSplines[0];
        return Enumerable.Range(0, (int)(lane.length / Step)).Select(i => lane.GetPosition(i * Step, out _));
    }
}
