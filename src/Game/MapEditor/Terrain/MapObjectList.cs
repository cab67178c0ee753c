/*
 * Gives walls, roads, water, pictures and other map objects one common interface, although the map
 * stores them as lists of objects, arrays of shapes, bare polygons or values. A caller takes a
 * list from `all` and addresses an object by its index; MapObject and MapObjectCorner build
 * selecting, dragging and copying on that. The nested classes each adapt one way of storing, and
 * the entries of `all` add what differs between types. Changes go straight into the map and
 * nothing is recalculated here. An index holds only until an object is removed from the list.
 */
using KX;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using VL2.Views.Ground;
using VL2.Views.Ground.Layers;
using Shape = VL2.Views.Ground.MapScenery.Shape;

namespace VL2.MapEditor.Terrain;

/// <summary>Gives access to all objects of one type on a map, such as lakes or walls.</summary>
/// <param name="name">The name of the type in the keys of texts.</param>
internal abstract class MapObjectList(string name)
{
    /// <summary>The lists of all types. Where objects overlap, a press selects the one whose list comes first.</summary>
    public static readonly MapObjectList[] all =
    [
        new ListOf<DestructibleObjectInfo>("Wall", map => map.destructibleObjects.list, wall => new() { points = Ring(wall.position, wall.radius) },
            (wall, change) => wall.position = change(wall.position))
            { findSprites = (camera, wall) => camera.walls[wall], removeAt = (map, wall) => map.RemoveWallAt(wall) },
        new PictureList(),
        new ListOf<AutoSkills.SkillSpline>("Skill", map => map.environment.autoSkills.skillSplines,
            route => new() { points = [.. route.points, .. route.loop ? route.points.Take(1) : []], width = 40 },
            (route, change) => route.points = route.points.ConvertAll(position => change(position)))
        {
            // Moving changes the stored points only. The closing point of a loop exists just in
            // the shape, which is built again on each call, so it follows by itself.
            color = Color.Parse("#e2552b"), scope = RecalculationScope.Nothing, removeAt = (map, way) => map.RemoveSkillWayAt(way),
            reshape = (route, outline) => route.points = [.. outline.corners.Select(corner => corner.place)],
        },
        new ListOf<MapRoutesModule.SplineRouteInfo>("Road", FindDrawnRoads,
            road => new() { points = [.. road.points.Select(point => point.position)], width = 60 },
            (road, change) => road.points[1..^1].ForEach(point => point.position = change(point.position)))
        {
            // Here an index counts finished roads only, so removal looks up the road itself and
            // takes that out of the map's list. Moving skips the first and the last point, in line
            // with keepsEnds: of four points, only 1 and 2 shift. When a road is reshaped, each
            // corner names in `like` the old point from which its new point is made.
            color = Color.Parse("#fff0c0"), keepsEnds = true, removeAt = (map, road) => map.routes.list.Remove(FindDrawnRoads(map)[road]),
            getCorner = (road, corner) => road.points[corner],
            reshape = (road, outline) => road.points = [.. outline.corners.Select(corner => road.points[corner.like].At(corner.place))],
        },
        new GroundList("Bridge", land => land.bridges, (land, shapes) => land.bridges = shapes),
        new GroundList("Ford", land => land.fords, (land, shapes) => land.fords = shapes),
        new GroundList("Ramp", land => land.ramps, (land, shapes) => land.ramps = shapes),
        new GroundList("Isle", land => land.isles, (land, shapes) => land.isles = shapes),
        new GroundList("Water", land => land.water, (land, shapes) => land.water = shapes) { color = Color.Parse("#4aa8d8") },
        new GroundList("Wood", land => land.woods, (land, shapes) => land.woods = shapes) { color = Color.Parse("#3f7a35") },
        new GrassList(),
        new ListOf<MapZonesModule.ZoneInfo>("Zone", map => map.zones.list, zone => new() { points = zone.points },
            (zone, change) => zone.points = Array.ConvertAll(zone.points, position => change(position)))
        {
            // Zones that follow from the terrain get no shape, so they can't be selected, but they
            // still count, which keeps the indices equal to those in the map's list. Because of
            // isConvex, a drag that can't be made convex leaves the zone with its old outline.
            color = Color.Parse("#9a6ad0"), isShown = (map, zone) => !LandZones.IsOfLand(map, zone), isSeen = SpecialGround.Shows, isConvex = true,
            reshape = (zone, outline) => zone.points = outline.ToShape().points,
        },
        new GroundList("Field", land => land.patches, (land, shapes) => land.patches = [.. shapes.Cast<MapScenery.Patch>()]),
        new GroundList("Hill", land => land.hills, (land, shapes) => land.hills = [.. shapes.Cast<MapScenery.Hill>()])
            { color = Color.Parse("#b59a6a") },
        new GroundList("Gorge", land => land.chasms, (land, shapes) => land.chasms = shapes),
    ];

    public string name { get; } = name;

    /// <summary>The colour with which the editor marks these objects on the map; null if they are never marked.</summary>
    public Color? color { get; init; }

    /// <summary>
    /// What depends on these objects and has to be computed again after a change. Walls, roads,
    /// zones and grass keep the default; painted ground needs more, skill routes and pictures need
    /// nothing.
    /// </summary>
    public RecalculationScope scope { get; init; } = RecalculationScope.Roads;

    /// <summary>Whether the corners of these objects can be dragged one by one.</summary>
    public virtual bool hasCorners => true;

    /// <summary>Whether the first and the last corner can't be moved.</summary>
    public bool keepsEnds { get; init; }

    /// <summary>Whether the shape has to be convex.</summary>
    public bool isConvex { get; init; }

    /// <summary>Returns the sprites of an object; none for objects that are painted on the ground.</summary>
    public Func<EditorCamera, int, Sprite[]> findSprites { get; init; } = (_, _) => [];

    /// <summary>
    /// Includes objects for which Get returns null, so a loop over the indices has to expect null.
    /// </summary>
    public abstract int Count(MapData map);

    /// <summary>Returns the shape of an object; null if it can't be selected.</summary>
    public abstract Shape? Get(MapData map, int index);

    /// <summary>Whether the editor stops marking the object as soon as it is painted on the ground.</summary>
    public virtual bool IsSeen(MapData map, int index) => scope == RecalculationScope.Ground;

    /// <summary>Returns the object whose fields can be edited; null if there is none.</summary>
    public abstract object? GetPart(MapData map, int index);

    /// <summary>
    /// This suits types whose GetPart returns the stored object itself, so that the edit reaches
    /// the map. A type stored as values has to write the result back, and GetPart mustn't be null.
    /// </summary>
    public virtual void Change(MapData map, int index, Action<object> change) => change(GetPart(map, index)!);

    /// <summary>
    /// Replaces each movable point by the result of the function. The same method therefore serves
    /// a plain shift and a mirrored copy, for which MapObject.Copy passes a shift followed by a
    /// symmetry operation.
    /// </summary>
    public abstract void Move(MapData map, int index, Func<Vector2, Vector2> change);

    /// <summary>Returns the settings of a single corner; null if corners have no settings.</summary>
    public virtual object? GetPart(MapData map, int index, int corner) => null;

    /// <param name="outline">The new outline of the object.</param>
    public abstract void Reshape(MapData map, int index, Outline outline);

    /// <summary>
    /// Later objects move down by one index, so several have to be removed from the highest index
    /// to the lowest, as MapObject.Remove does.
    /// </summary>
    public abstract void RemoveAt(MapData map, int index);

    /// <summary>Adds a copy of an object at the end of the list. This doesn't work for roads.</summary>
    public abstract void Copy(MapData map, int index);

    /// <summary>
    /// Returns a new list with the same road objects. Edits to a road reach the map, but adding to
    /// this list or removing from it doesn't. If the map's first road is unfinished, its second one
    /// has index 0 here.
    /// </summary>
    private static List<MapRoutesModule.SplineRouteInfo> FindDrawnRoads(MapData map) => map.routes.list.FindAll(road => road.isDone);

    /// <summary>
    /// Returns eight points in steps of 45 degrees on an ellipse half as high as it is wide. A
    /// radius of 90 gives (90, 0) first and (0, 45) third, relative to the middle. It provides a
    /// shape for objects that have only a place.
    /// </summary>
    private static Vector2[] Ring(Vector2 middle, float radius)
        => [.. Enumerable.Range(0, 8).Select(i => middle + new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4) / 2) * radius)];

    /// <summary>
    /// Objects that the map keeps in a list. They must be classes, so that an edit through the
    /// reference changes the map. A shape from `show` is made for each call; giving it other points
    /// changes nothing on the map, which is why changes go through `move` and `reshape`.
    /// </summary>
    private sealed class ListOf<T>(string name, Func<MapData, List<T>> list, Func<T, Shape> show, Action<T, Func<Vector2, Vector2>> move)
        : MapObjectList(name) where T : class
    {
        public Func<MapData, T, bool> isShown { get; init; } = (_, _) => true;

        public Predicate<T> isSeen { private get; init; } = _ => false;

        /// <summary>
        /// Null if the corners can't be dragged, as for walls. hasCorners is false then, so
        /// MapObject.GetOutline returns null and no drag gets as far as Reshape.
        /// </summary>
        public Action<T, Outline>? reshape { private get; init; }

        public Func<T, int, object?> getCorner { private get; init; } = (_, _) => null;

        /// <summary>
        /// The default needs `list` to return the map's own list. A type whose list is put together
        /// for each call has to supply its own removal.
        /// </summary>
        public Action<MapData, int> removeAt { private get; init; } = (map, index) => list(map).RemoveAt(index);

        public override bool hasCorners => reshape != null;

        public override int Count(MapData map) => list(map).Count;

        public override Shape? Get(MapData map, int index) => isShown(map, list(map)[index]) ? show(list(map)[index]) : null;

        public override bool IsSeen(MapData map, int index) => isSeen(list(map)[index]);

        public override object GetPart(MapData map, int index) => list(map)[index];

        public override void Move(MapData map, int index, Func<Vector2, Vector2> change) => move(list(map)[index], change);

        public override object? GetPart(MapData map, int index, int corner) => getCorner(list(map)[index], corner);

        public override void Reshape(MapData map, int index, Outline outline) => reshape!(list(map)[index], outline);

        public override void RemoveAt(MapData map, int index) => removeAt(map, index);

        /// <summary>
        /// The copy is deep, so moving it afterwards leaves the points of the first object alone. A
        /// road would only be added to the temporary list and be lost.
        /// </summary>
        public override void Copy(MapData map, int index) => list(map).Add(DeepCopy.Of(list(map)[index]));
    }

    /// <summary>
    /// Shapes in arrays of the landscape. Moving and reshaping alter a shape in place, while
    /// removing and copying build a new array and hand it to `set`. That array is a plain Shape[]
    /// even if it holds hills or patches, so their setters cast each element back.
    /// </summary>
    private sealed class GroundList : MapObjectList
    {
        private readonly Func<MapScenery, Shape[]> get;
        private readonly Action<MapScenery, Shape[]> set;

        public GroundList(string name, Func<MapScenery, Shape[]> get, Action<MapScenery, Shape[]> set) : base(name)
        {
            this.get = get;
            this.set = set;
            // Replaces the default scope, and thereby also makes IsSeen true for these objects.
            scope = RecalculationScope.Ground;
        }

        public override int Count(MapData map) => Of(map).Length;

        public override Shape Get(MapData map, int index) => Of(map)[index];

        public override object GetPart(MapData map, int index) => Of(map)[index];

        public override void Move(MapData map, int index, Func<Vector2, Vector2> change)
            => Of(map)[index].points = Array.ConvertAll(Of(map)[index].points, position => change(position));

        /// <summary>
        /// Takes only the points from the outline, so the other fields of the shape keep their
        /// values.
        /// </summary>
        public override void Reshape(MapData map, int index, Outline outline) => Of(map)[index].points = outline.ToShape().points;

        public override void RemoveAt(MapData map, int index) => set((MapScenery)map.frontObjectSource!, [.. Of(map).Where((_, i) => i != index)]);

        public override void Copy(MapData map, int index) => set((MapScenery)map.frontObjectSource!, [.. Of(map), DeepCopy.Of(Of(map)[index])]);

        /// <summary>
        /// Fetches the array anew on each call, because an array kept from before a removal or a
        /// copy would be out of date. The map's front object has to be a MapScenery.
        /// </summary>
        private Shape[] Of(MapData map) => get((MapScenery)map.frontObjectSource!);
    }

    private sealed class GrassList : MapObjectList
    {
        public GrassList() : base("Grass") => color = Color.Parse("#2f7d32");

        public override int Count(MapData map) => map.environment.grass.Length;

        public override Shape Get(MapData map, int index) => new() { points = map.environment.grass[index] };

        /// <summary>
        /// A patch of grass is nothing but an array of points, so it has no fields to edit.
        /// </summary>
        public override object? GetPart(MapData map, int index) => null;

        public override void Move(MapData map, int index, Func<Vector2, Vector2> change)
            => map.environment.grass[index] = Array.ConvertAll(map.environment.grass[index], position => change(position));

        public override void Reshape(MapData map, int index, Outline outline) => map.environment.grass[index] = outline.ToShape().points;

        public override void RemoveAt(MapData map, int index) => map.environment.grass = [.. map.environment.grass.Where((_, i) => i != index)];

        /// <summary>
        /// Both entries share one array of points at first. That works because Move and Reshape put
        /// a new array into the entry instead of writing into the old one; a change that wrote
        /// single points would alter both patches.
        /// </summary>
        public override void Copy(MapData map, int index) => map.environment.grass = [.. map.environment.grass, map.environment.grass[index]];
    }

    /// <summary>Decorations, and the player's own pictures.</summary>
    private sealed class PictureList : MapObjectList
    {
        /// <summary>
        /// The sprite is looked up by the picture's index, so the sprites of the view must be in
        /// the same order as the pictures on the map, and as many.
        /// </summary>
        public PictureList() : base("Picture")
            => (scope, findSprites) = (RecalculationScope.Nothing, (camera, thing) => [camera.ground.things[thing]]);

        /// <summary>
        /// The ring that Get returns is made up around the picture's place, so a dragged corner
        /// would have nowhere to be stored.
        /// </summary>
        public override bool hasCorners => false;

        public override int Count(MapData map) => Of(map).Length;

        public override Shape Get(MapData map, int index) => new() { points = Ring(Of(map)[index].at, 90) };

        public override object GetPart(MapData map, int index) => Of(map)[index];

        public override void Change(MapData map, int index, Action<object> change)
        {
            // A picture is a value, so this boxes a copy, which the caller's function edits.
            // Without writing it back into the array below, the edit would be lost.
            object thing = Of(map)[index];
            change(thing);
            Of(map)[index] = (MapScenery.Thing)thing;
        }

        public override void Move(MapData map, int index, Func<Vector2, Vector2> change) => Of(map)[index].at = change(Of(map)[index].at);

        public override void Reshape(MapData map, int index, Outline outline) => throw new NotSupportedException();

        public override void RemoveAt(MapData map, int index)
            => ((MapScenery)map.frontObjectSource!).things = [.. Of(map).Where((_, i) => i != index)];

        public override void Copy(MapData map, int index) => ((MapScenery)map.frontObjectSource!).things = [.. Of(map), Of(map)[index]];

        private static MapScenery.Thing[] Of(MapData map) => ((MapScenery)map.frontObjectSource!).things;
    }
}
