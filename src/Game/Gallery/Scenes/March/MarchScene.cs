using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery.Scenes.Meadow;

namespace VL2.Gallery.Scenes.March;

/// <summary>The most that a battle ever shows: four peoples with almost a thousand units each, on their way through the woods.</summary>
internal sealed class MarchScene : Camera
{
    private const float HalfRoad = 62;

    private readonly FSREngineRenderer units = new(layersCount: 1);
    private readonly Army[] armies;

    private MarchScene(Pictures pictures)
    {
        DatabaseManager.LoadIfNeeded();
        var colors = DatabaseManager.GetFiltered<PlayerInfo>(player => !player.isNeutral).Select(player => player.palette!.flagColor).ToArray();
        world.sortsByDepth = false;
        armies =
        [
            new(pictures.Get("unit/highlanders"), colors[0], new(new(-760, 240), new(-330, 285), new(60, 215), new(420, 262), new(760, 235))),
            new(pictures.Get("unit/duskfolk"), colors[3], new(new(760, 65), new(380, 92), new(0, 45), new(-380, 108), new(-760, 62))),
            new(pictures.Get("unit/valefolk"), colors[2], new(new(-760, -115), new(-400, -72), new(-20, -128), new(400, -80), new(760, -120))),
            new(pictures.Get("unit/delvers"), colors[1], new(new(760, -292), new(360, -258), new(0, -305), new(-360, -250), new(-760, -285))),
        ];
        world.Add(new Trail(pictures, [.. armies.Select(army => army.road)]));
        world.Add(units);
        foreach (var place in Scatter.Over(62, 5).Where(IsFree)) Plant(pictures, place);
    }

    [GalleryScene("stage/march")]
    public static Node Open(Pictures pictures) => new MarchScene(pictures);

    protected override void Update(float elapsed)
    {
        size = parent!.size;
        orthographicSize = size.y / 2;
        units.ResetCounter();
        foreach (var army in armies) army.March(units, elapsed);
    }

    private bool IsFree(Vector2 place) => armies.All(army => army.road.DistanceTo(place) > HalfRoad);

    /// <summary>Among the units, which pass before and behind it.</summary>
    private void Plant(Pictures pictures, Vector2 place)
    {
        var kind = place.y > 150 ? "nature/pine" : (int)place.x % 3 == 0 ? "nature/bush" : "nature/tree";
        units.Layers[0].Add(new Sprite(pictures.Get(kind))
        {
            position = place, depth = place.y, pivot = new(0.5f, 0.12f), scale = Vector2.one * 0.62f,
        });
    }
}
