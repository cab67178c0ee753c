using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>A land with its buildings, which stand where its maker holds them. All places where buildings can stand are in view.</summary>
public sealed class EditedLand : MapCamera
{
    private readonly Pictures pictures;

    public EditedLand(Pictures pictures, MapState state) : base(pictures, state.header, state.map, part: BuildingRoom.area)
    {
        this.pictures = pictures;
        world.Add(new Outskirts(this));
        Populate(state);
    }

    /// <summary>In the order of the map's list.</summary>
    public List<Sprite> buildings { get; } = [];

    /// <summary>The pieces of each wall, in the order of the map's list.</summary>
    public List<Sprite[]> walls { get; } = [];

    /// <summary>Shows all that stands there in another state, on the same ground.</summary>
    public void Populate(MapState state)
    {
        foreach (var sprite in buildings.Concat(walls.SelectMany(pieces => pieces))) sprite.DestroyNow();
        buildings.Clear();
        walls.Clear();
        ground.Replace(state.scenery.things);
        foreach (var wall in state.map.destructibleObjects.list) walls.Add(MapPicture.Build(pictures, ground, state.map, wall));
        buildings.AddRange(MapPicture.Build(pictures, ground, state.header, state.map, ModType.None));
        foreach (var (building, point) in buildings.Zip(state.map.pointsOnMap)) building.Add(new GoalValues(pictures, point));
    }

    /// <summary>The area of a shape as it is seen.</summary>
    /// <param name="moved">How far from its place somebody holds it.</param>
    internal SKPath ToScreen(MapScenery.Shape shape, Vector2 moved)
    {
        var area = GroundFrame.ToPath(shape);
        var origin = WorldToScreen(moved);
        area.Transform(SKMatrix.CreateScaleTranslation(zoom, zoom, origin.x, origin.y));
        return area;
    }

    public static void Move(Sprite sprite, Vector2 place) => (sprite.position, sprite.depth) = (place, place.y);

    /// <summary>The building at this place of the land, or else the nearest; -1 if there is none.</summary>
    /// <param name="reach">How far from it somebody may still mean it.</param>
    public int FindBuilding(Vector2 place, float reach = 0)
    {
        var found = -1;
        for (var i = 0; i < buildings.Count; i++)
        {
            var distance = GetDistance(buildings[i], place);
            if (distance > reach || (found >= 0 && distance == reach && buildings[i].depth >= buildings[found].depth)) continue;
            (found, reach) = (i, distance); // of two that cover each other the one in front is meant
        }
        return found;
    }

    public static bool IsOn(Sprite sprite, Vector2 place) => GetDistance(sprite, place) == 0;

    private static float GetDistance(Sprite sprite, Vector2 place)
    {
        var size = sprite.size * sprite.scale.x * 0.8f;
        var foot = sprite.position - new Vector2(size.x / 2, size.y * sprite.pivot.y);
        return Vector2.Distance(place, Vector2.Min(Vector2.Max(place, foot), foot + size));
    }
}
