using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>Marks on the road that units will take. They come out of the building where the units are now, and walk ahead.</summary>
public sealed class TargetPointsView(Picture picture, Player actor) : Node
{
    private const float Speed = 40;

    private readonly BattleParametersInfo.RouteVisualizer parameters = actor.battle.parameters.routeVisualizer;
    private readonly Swarm steps = new();
    private Route? route;
    private bool direction;
    private float time;

    /// <param name="to">None: no marks.</param>
    public void Draw(PointInfo from, PointInfo? to)
    {
        var before = route;
        route = to == null ? null : actor.battle.units.FindWay(from, to, out direction);
        if (route != before) time = 0;
    }

    protected override void OnCreated() => Add(steps);

    protected override void Update(float elapsed)
    {
        time += elapsed;
        steps.Clear();
        if (route == null) return;
        var lane = route.spline.subSplines[0];
        var reached = MathF.Min(lane.length, time / parameters.pathFadeDuration * lane.length);
        for (var walked = time * Speed % parameters.pathPointDistance; walked < reached; walked += parameters.pathPointDistance)
            steps.Add(Place(lane.GetPosition(direction ? walked : lane.length - walked, out _), lane.GetAlpha(walked)));
    }

    private Quad Place(Vector2 place, float alpha)
    {
        var size = parameters.arrowScaleMain;
        return new()
        {
            picture = picture,
            position = place,
            scale = new(size.x / picture.size.x, size.y / picture.size.y),
            color = actor.info.GetPalette()!.arrow.pointsColor.WithAlpha(alpha),
            owner = Color.white,
        };
    }
}
