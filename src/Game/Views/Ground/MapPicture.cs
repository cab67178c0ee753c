using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>A map as it is at the start of a battle: the land with its buildings in the colours of their owners.</summary>
public sealed class MapPicture : Camera
{
    /// <summary>How much land is seen beyond the outermost buildings.</summary>
    private const float Beside = 180, Below = 120, Above = 25;

    private readonly Rect wanted;

    public MapPicture(Pictures pictures, MapHeader header)
    {
        map = header.mapData!()!;
        world.sortsByDepth = false;
        ground = world.Add(new GroundView(pictures, map));
        var buildings = map.points.list.ConvertAll(point => ground.standing.Add(Build(pictures, header, point)));
        float left = buildings.Min(building => building.position.x) - Beside, bottom = buildings.Min(building => building.position.y) - Below;
        wanted = new(left, bottom, buildings.Max(building => building.position.x) + Beside - left, buildings.Max(GetTop) + Above - bottom);
    }

    public MapData map { get; }

    public GroundView ground { get; }

    private static float GetTop(Sprite building) => building.position.y + building.size.y * building.scale.y * (1 - building.pivot.y);

    private static Sprite Build(Pictures pictures, MapHeader header, MapPointsModule.PointInfo point)
    {
        var owner = point.startOwner ?? DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.isNeutral)!;
        var race = header.players!.FirstOrDefault(seat => seat.player == owner).race ?? header.neutralRace!;
        var building = (race.buildings ?? []).Where(building => building.parameters!.type == point.startType)
            .MinBy(building => int.Abs(building.parameters!.level - point.startLevel))!;
        var look = building.parameters!.skinsInfo!.header!.data!;
        var view = GroundView.Stand(pictures.Get(look.viewResource), point.position);
        view.owner = owner.palette!.flagColor;
        return view;
    }

    protected override void Update(float elapsed) => Fit(size == Vector2.zero ? parent!.size : size);

    /// <summary>Shows the whole battlefield in this size.</summary>
    public void Fit(Vector2 size)
    {
        this.size = size;
        center = wanted.center;
        orthographicSize = MathF.Max(wanted.height, wanted.width * size.y / size.x) / 2;
    }
}
