using KX;
using KX.Content;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor;

/// <summary>The view of a map in the editor. It includes the whole area in which buildings can be placed.</summary>
public sealed class EditorCamera : MapCamera
{
    private readonly Pictures pictures;

    public EditorCamera(Pictures pictures, MapState state) : base(pictures, state.header, state.map, part: BuildingPlacement.area)
    {
        this.pictures = pictures;
        world.Add(new Outskirts(this));
        Populate(state);
    }

    /// <summary>The buildings in the order of the map's list.</summary>
    public List<Sprite> buildings { get; } = [];

    /// <summary>The pieces of each wall, in the order of the map's list.</summary>
    public List<Sprite[]> walls { get; } = [];

    /// <summary>Replaces all buildings, walls and decorations by those of another state of the map. The painted ground stays.</summary>
    public void Populate(MapState state)
    {
        foreach (var sprite in buildings.Concat(walls.SelectMany(pieces => pieces))) sprite.DestroyNow();
        buildings.Clear();
        walls.Clear();
        ground.Replace(state.scenery.things);
        foreach (var wall in state.map.destructibleObjects.list) walls.Add(MapPicture.Build(pictures, ground, state.map, wall));
        buildings.AddRange(MapPicture.Build(pictures, ground, state.header, state.map, ModType.None));
        foreach (var (building, point) in buildings.Zip(state.map.pointsOnMap)) building.Add(new GarrisonLabels(pictures, point));
    }

    /// <summary>Returns the area of a shape on the screen.</summary>
    /// <param name="moved">The offset of the shape while it is dragged.</param>
    internal SKPath ToScreen(MapScenery.Shape shape, Vector2 moved)
    {
        var area = GroundCoordinates.ToPath(shape);
        var origin = WorldToScreen(moved);
        area.Transform(SKMatrix.CreateScaleTranslation(zoom, zoom, origin.x, origin.y));
        return area;
    }

    public static void Move(Sprite sprite, Vector2 position) => (sprite.position, sprite.depth) = (position, position.y);

    /// <summary>Returns the index of the building at a place, or of the nearest one within reach; -1 if there is none.</summary>
    /// <param name="reach">The greatest distance from the place at which a building is found.</param>
    public int FindBuilding(Vector2 position, float reach = 0)
    {
        var found = -1;
        for (var i = 0; i < buildings.Count; i++)
        {
            var distance = GetDistance(buildings[i], position);
            if (distance > reach || (found >= 0 && distance == reach && buildings[i].depth >= buildings[found].depth)) continue;
            found = i;
            reach = distance; // the next one must be nearer, or in front at the same distance
        }
        return found;
    }

    public static bool IsOn(Sprite sprite, Vector2 position) => GetDistance(sprite, position) == 0;

    private static float GetDistance(Sprite sprite, Vector2 position)
    {
        var size = sprite.size * sprite.scale.x * 0.8f;
        var foot = sprite.position - new Vector2(size.x / 2, size.y * sprite.pivot.y);
        return Vector2.Distance(position, Vector2.Min(Vector2.Max(position, foot), foot + size));
    }
}

/// <summary>
/// Shows the garrison of a building below it: the soldiers at the start, and for a beacon or throne also the limit. The numbers are those for the
/// lowest difficulty. Those with a sign apply only if the match is won by holding beacons or thrones.
/// </summary>
internal sealed class GarrisonLabels : Node
{
    private const float SignSize = 0.95f, Below = 42, LineHeight = 46;

    private static readonly TextStyle style = new(36, TextWeight.Black) { outline = 5, outlineColor = Theme.outline };

    private Vector2 line = new(0, -Below);

    public GarrisonLabels(Pictures pictures, MapPointsModule.PointInfo building)
    {
        var values = building.values.FirstOrDefault() ?? new();
        if (building.startType != PointType.Graveyard) Write($"{values.startValue}", 0);
        if (building.isDominationPoint) Show("icon/beacon", values.startDominationValue, values.maxDominationValue);
        if (building.isKingOfTheHillPoint) Show("icon/crown", values.startKingOfTheHillValue, values.maxKingOfTheHillValue);

        void Show(PictureId sign, int start, int most)
        {
            Add(new Sprite(pictures.Get(sign)) { position = line - new Vector2(68, 0), scale = Vector2.one * SignSize });
            Write($"{start}/{most}", 14);
        }
    }

    private void Write(string text, float x)
    {
        Add(new Label { text = text, style = style, color = Theme.chalk, position = line + new Vector2(x, 0) });
        line.y -= LineHeight;
    }
}
