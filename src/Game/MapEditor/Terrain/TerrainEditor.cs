using KX;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>Adds, changes and removes terrain and objects other than buildings, together with their copies on the other sides.</summary>
internal sealed class TerrainEditor(EditedMap edited, Buildings buildings)
{
    public Symmetry symmetry => buildings.symmetry;

    /// <returns>Whether the stroke was long enough to mean anything.</returns>
    public bool Draw(TerrainType kind, IReadOnlyList<Vector2> stroke)
    {
        var shapes = StrokeConverter.Shape(stroke, kind, symmetry);
        if (shapes.Length > 0) Change(TerrainAdditions.GetRecalculation(kind), map => TerrainAdditions.Add(map, kind, shapes));
        return shapes.Length > 0;
    }

    /// <summary>Draws a default shape at a place: a closed shape around it, or a road through it.</summary>
    public void Put(TerrainType kind, Vector2 position)
        => Draw(kind, kind == TerrainType.Road ? FindRoute(position) : StrokeConverter.Ring(position));

    public void PutWall(Vector2 position) => Change(RecalculationScope.Roads, map => TerrainAdditions.AddWall(map, position, symmetry));

    public void PutThing(Vector2 position, MapScenery.Thing thing)
        => Change(RecalculationScope.Nothing, map => TerrainAdditions.AddThing(map, position, thing, symmetry));

    public void Move(MapObject mapObject, Vector2 delta) => Change(mapObject.list.scope, map => mapObject.Move(map, symmetry, delta));

    /// <summary>Moves a corner and its copies on the other sides.</summary>
    /// <param name="near">The distance at which the corner merges with a neighbouring one.</param>
    public void Move(MapObjectCorner corner, Vector2 delta, float near) => Change(corner.mapObject.list.scope, map =>
    {
        foreach (var (index, outline) in corner.PreviewDrag(map, symmetry, delta, near)) corner.mapObject.list.Reshape(map, index, outline);
    });

    /// <inheritdoc cref="MapObject.Copy"/>
    public MapObject Copy(MapObject mapObject)
    {
        var copy = mapObject;
        Change(mapObject.list.scope, map => copy = mapObject.Copy(map, symmetry));
        return copy;
    }

    public void Remove(MapObject mapObject) => Change(mapObject.list.scope, map => mapObject.Remove(map, symmetry));

    /// <param name="change">Called with the object and with each of its copies.</param>
    public void Change(MapObject mapObject, Action<object> change) => Change(mapObject.list.scope, map => mapObject.Change(map, symmetry, change));

    /// <param name="change">Called with the settings of the corner and with those of its copies.</param>
    public void Change(MapObjectCorner corner, Action<object> change) => Change(corner.mapObject.list.scope, map =>
    {
        foreach (var (index, at) in corner.FindCopies(map, symmetry).Select(twin => (twin.index, twin.at)).Distinct())
            change(corner.mapObject.list.GetPart(map, index, at)!);
    });

    /// <summary>Returns a path through the place between the two nearest buildings.</summary>
    private Vector2[] FindRoute(Vector2 position)
    {
        Vector2[] near = [.. edited.state.map.pointsOnMap.Select(point => point.position).OrderBy(other => Vector2.Distance(other, position))
            .Take(2)];
        return [near[0], position, near[1]];
    }

    private void Change(RecalculationScope scope, Action<MapData> change) => edited.Change((_, map) =>
    {
        if (scope == RecalculationScope.Ground) LandZones.Forget(map, edited.state.barriers);
        change(map);
        if (scope != RecalculationScope.Nothing) map.routes.Forget();
    });
}
