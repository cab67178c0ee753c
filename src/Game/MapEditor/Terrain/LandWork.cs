using KX;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Adds, changes and removes terrain and objects other than buildings, together with their copies on the other sides.</summary>
internal sealed class LandWork(EditedMap edited, Buildings buildings)
{
    public Sides sides => buildings.sides;

    /// <returns>Whether the stroke was long enough to mean anything.</returns>
    public bool Draw(LandKind kind, IReadOnlyList<Vector2> stroke)
    {
        var shapes = LandStroke.Shape(stroke, kind, sides);
        if (shapes.Length > 0) Change(Additions.GetEffect(kind), map => Additions.Add(map, kind, shapes));
        return shapes.Length > 0;
    }

    /// <summary>Draws a default shape at a place: a closed shape around it, or a road through it.</summary>
    public void Put(LandKind kind, Vector2 place) => Draw(kind, kind == LandKind.Road ? FindWay(place) : LandStroke.Ring(place));

    public void PutWall(Vector2 place) => Change(LandEffect.Roads, map => Additions.AddWall(map, place, sides));

    public void PutThing(Vector2 place, MapScenery.Thing thing)
        => Change(LandEffect.Nothing, map => Additions.AddThing(map, place, thing, sides));

    public void Move(LandShape shape, Vector2 way) => Change(shape.list.effect, map => shape.Move(map, sides, way));

    /// <summary>Moves a corner and its copies on the other sides.</summary>
    /// <param name="near">The distance at which the corner merges with a neighbouring one.</param>
    public void Move(LandCorner corner, Vector2 way, float near) => Change(corner.shape.list.effect, map =>
    {
        foreach (var (index, outline) in corner.Foresee(map, sides, way, near)) corner.shape.list.Reshape(map, index, outline);
    });

    /// <inheritdoc cref="LandShape.Copy"/>
    public LandShape Copy(LandShape shape)
    {
        var copy = shape;
        Change(shape.list.effect, map => copy = shape.Copy(map, sides));
        return copy;
    }

    public void Remove(LandShape shape) => Change(shape.list.effect, map => shape.Remove(map, sides));

    /// <param name="change">Called with the object and with each of its copies.</param>
    public void Change(LandShape shape, Action<object> change) => Change(shape.list.effect, map => shape.Change(map, sides, change));

    /// <param name="change">Called with the settings of the corner and with those of its copies.</param>
    public void Change(LandCorner corner, Action<object> change) => Change(corner.shape.list.effect, map =>
    {
        foreach (var (index, at) in corner.FindAlike(map, sides).Select(twin => (twin.index, twin.at)).Distinct())
            change(corner.shape.list.GetPart(map, index, at)!);
    });

    /// <summary>Returns a path through the place between the two nearest buildings.</summary>
    private Vector2[] FindWay(Vector2 place)
    {
        Vector2[] near = [.. edited.state.map.pointsOnMap.Select(point => point.position).OrderBy(other => Vector2.Distance(other, place)).Take(2)];
        return [near[0], place, near[1]];
    }

    private void Change(LandEffect effect, Action<MapData> change) => edited.Change((_, map) =>
    {
        if (effect == LandEffect.Ground) LandZones.Forget(map, edited.state.barriers);
        change(map);
        if (effect != LandEffect.Nothing) map.routes.Forget();
    });
}
