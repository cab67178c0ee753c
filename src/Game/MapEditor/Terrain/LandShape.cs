using KX;
using VL2.Views.Ground;

namespace VL2.MapEditor.Terrain;

/// <summary>One of the shapes of which a land is made, such as a lake or a bridge.</summary>
/// <param name="kind">The list in which it stands.</param>
public readonly record struct LandShape(int kind, int index)
{
    /// <summary>An image may miss its like by a hair.</summary>
    private const float Tolerance = 45;

    /// <summary>What lies on top of others comes first.</summary>
    private static readonly (Func<MapScenery, MapScenery.Shape[]> get, Action<MapScenery, MapScenery.Shape[]> set)[] kinds =
    [
        (land => land.bridges, (land, shapes) => land.bridges = shapes),
        (land => land.fords, (land, shapes) => land.fords = shapes),
        (land => land.ramps, (land, shapes) => land.ramps = shapes),
        (land => land.isles, (land, shapes) => land.isles = shapes),
        (land => land.water, (land, shapes) => land.water = shapes),
        (land => land.woods, (land, shapes) => land.woods = shapes),
        (land => land.patches, (land, shapes) => land.patches = [.. shapes.Cast<MapScenery.Patch>()]),
        (land => land.hills, (land, shapes) => land.hills = [.. shapes.Cast<MapScenery.Hill>()]),
        (land => land.chasms, (land, shapes) => land.chasms = shapes),
    ];

    public MapScenery.Shape Get(MapScenery land) => kinds[kind].get(land)[index];

    /// <summary>The uppermost one at this place.</summary>
    public static LandShape? FindAt(MapScenery land, Vector2 place)
    {
        var at = GroundFrame.ToPicture(place);
        for (var kind = 0; kind < kinds.Length; kind++)
        {
            var shapes = kinds[kind].get(land);
            for (var i = shapes.Length - 1; i >= 0; i--)
            {
                using var area = GroundFrame.ToPath(shapes[i]);
                if (area.Contains(at.X, at.Y)) return new(kind, i);
            }
        }
        return null;
    }

    /// <summary>The shape and those like it on the other sides, each with where x and y point there.</summary>
    public List<(int index, Vector2 image)> FindAlike(MapScenery land, Sides sides)
    {
        var shapes = kinds[kind].get(land);
        var middle = LandStroke.MiddleOf(shapes[index]);
        var own = index;
        return [(index, Vector2.one), .. sides.images
            .Select(image => (Array.FindIndex(shapes, other => Vector2.Distance(LandStroke.MiddleOf(other), middle * image) < Tolerance), image))
            .Where(twin => twin.Item1 >= 0 && twin.Item1 != own).DistinctBy(twin => twin.Item1)];
    }

    public void Remove(MapScenery land, Sides sides)
    {
        var gone = FindAlike(land, sides).Select(entry => entry.index).ToArray();
        kinds[kind].set(land, [.. kinds[kind].get(land).Where((_, i) => !gone.Contains(i))]);
    }

    public void Move(MapScenery land, Sides sides, Vector2 way)
    {
        var shapes = kinds[kind].get(land);
        foreach (var (twin, image) in FindAlike(land, sides))
            shapes[twin].points = Array.ConvertAll(shapes[twin].points, place => place + way * image);
    }
}
