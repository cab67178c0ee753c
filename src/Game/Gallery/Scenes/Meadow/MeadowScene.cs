using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>What a battle will look like: two sides, a road between them, and a company on its way.</summary>
internal sealed class MeadowScene : Camera
{
    private static readonly Road road = new(
        new(-455, -150), new(-330, -172), new(-180, -90), new(-40, -30), new(110, -95), new(250, -110), new(330, 0), new(410, 52));

    private readonly Pictures pictures;
    private readonly Node signs = new();

    private MeadowScene(Pictures pictures)
    {
        this.pictures = pictures;
        DatabaseManager.LoadIfNeeded();
        var sides = DatabaseManager.GetFiltered<PlayerInfo>(player => !player.isNeutral);
        var (blue, red, yellow) = (sides[0].palette!, sides[1].palette!, sides[2].palette!);
        world.sortsByDepth = false;
        world.Add(new Ground(pictures, road));
        var behindRoad = world.Add(new Node { sortsByDepth = true });
        world.Add(new Company(pictures, road, blue, 36, start: 330));
        world.Add(new Company(pictures, road, yellow, 24, start: 700));
        var beforeRoad = world.Add(new Node { sortsByDepth = true });

        Build(behindRoad, "building/valefolk/house-2", new(-470, -110), blue, 34);
        Build(behindRoad, "building/valefolk/forge-2", new(-70, 120), yellow, 18);
        Build(behindRoad, "building/valefolk/tower-2", new(430, 90), red, 52);
        Build(beforeRoad, "building/valefolk/house-2", new(60, -245), yellow, 12);
        Build(beforeRoad, "building/valefolk/house-2", new(470, -190), red, 27);
        foreach (var plant in Woods.Grow(pictures, road, [.. signs.Children.Select(sign => sign.position), Ground.pond]))
            (plant.depth > road.HeightAt(plant.position.x) ? behindRoad : beforeRoad).Add(plant);

        world.Add(new OrderArrow(new(105, -185), new(418, -140), yellow.flagColor));
        world.Add(new Weather(pictures));
        world.Add(signs);
    }

    [GalleryScene("stage/meadow")]
    public static Node Open(Pictures pictures) => new MeadowScene(pictures);

    protected override void Update(float elapsed)
    {
        size = parent!.size;
        orthographicSize = size.y / 2;
    }

    private void Build(Node layer, PictureId picture, Vector2 place, PlayerColorPalette owner, int units)
    {
        layer.Add(new Building(pictures.Get(picture), place, owner));
        signs.Add(new Sign(pictures, place, owner, units));
    }
}
