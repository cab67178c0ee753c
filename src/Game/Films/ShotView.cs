using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;

namespace VL2.Films;

/// <summary>Renders any moment of a shot.</summary>
internal sealed class ShotView : Camera
{
    private const float ShakeTime = 0.5f, Street = 1100;

    /// <summary>The size of all landscapes in films. They are smaller than normal maps, because the camera stays near the centre.</summary>
    private static readonly MapHeader frame = new() { useCustomMapSize = true, customMapSize = new(1300, 820) };

    private readonly Shot shot;
    private readonly ActorView[] actors;

    public ShotView(Pictures pictures, Shot shot)
    {
        this.shot = shot;
        world.sortsByDepth = false;
        var ground = world.Add(new GroundView(pictures, frame, CreateMap(shot)));
        actors = Array.ConvertAll(shot.actors, actor => ground.standing.Add(new ActorView(pictures, actor)));
    }

    /// <summary>Paints the landscape of a shot in advance, on another thread.</summary>
    /// <param name="width">The width of the screen.</param>
    public static void Prepare(Pictures pictures, Shot shot, float width)
        => LandPainter.Order(() => GroundView.Prepare(pictures, frame, CreateMap(shot), width / shot.width));

    public void Show(float time)
    {
        var part = Ease.GetByType(shot.ease)(float.Clamp(time / shot.seconds, 0, 1));
        Approach(float.Lerp(shot.width, shot.toWidth ?? shot.width, part));
        center = shot.from + ((shot.to ?? shot.from) - shot.from) * part;
        shake = FindShake(time);
        foreach (var actor in actors) actor.Show(time);
    }

    /// <summary>
    /// Zooms by scaling the whole view. If the scale of the world inside changed instead, its pictures would be blurred until the end of the
    /// movement.
    /// </summary>
    private void Approach(float width)
    {
        var widest = MathF.Max(shot.width, shot.toWidth ?? 0);
        orthographicSize = widest / size.x * size.y / 2;
        scale = Vector2.one * (widest / width);
        position = size / 2 * (1 - scale.x);
    }

    private Vector2 FindShake(float time)
    {
        var shake = Vector2.zero;
        foreach (var cue in shot.cues)
            if (cue.shake > 0 && time >= cue.at && time < cue.at + ShakeTime)
                shake += new Vector2(MathF.Sin(time * 70), MathF.Cos(time * 83)) * (cue.shake * (1 - (time - cue.at) / ShakeTime));
        return shake;
    }

    /// <summary>Creates the map for a shot. It contains a road, which keeps plants away from the actors.</summary>
    private static MapData CreateMap(Shot shot)
    {
        var map = new MapData { frontObjectSource = shot.land };
        Vector2[] road = [new(-Street, 0), Vector2.zero, new(Street, 0)];
        foreach (var position in road) map.points.list.Add(new() { position = position });
        for (var i = 1; i < road.Length; i++)
        {
            var part = new MapRoutesModule.SplineRouteInfo { pointFromId = i - 1, pointToId = i };
            part.SetWayPoints([road[i - 1], road[i]]);
            map.routes.list.Add(part);
        }
        return map;
    }
}
