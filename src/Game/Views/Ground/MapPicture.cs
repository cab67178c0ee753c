using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>A map as it is at the start of a battle: the land with its buildings in the colours of their owners.</summary>
public sealed class MapPicture : MapCamera
{
    public MapPicture(Pictures pictures, MapHeader header) : base(pictures, header.mapData!()!)
    {
        foreach (var point in map.points.list) ground.standing.Add(Build(pictures, header, point, ground.scenery.style));
    }

    private static Sprite Build(Pictures pictures, MapHeader header, MapPointsModule.PointInfo point, GroundStyle style)
    {
        var owner = point.startOwner ?? DatabaseManager.GetFilteredFirst<PlayerInfo>(player => player.isNeutral)!;
        var race = header.players!.FirstOrDefault(seat => seat.player == owner).race ?? header.neutralRace!;
        var building = (race.buildings ?? []).Where(building => building.parameters!.type == point.startType)
            .MinBy(building => int.Abs(building.parameters!.level - point.startLevel))!;
        var look = building.parameters!.skinsInfo!.header!.data!;
        var view = GroundView.Stand(pictures.Get(look.viewResource, new(cover: style.cover)), point.position);
        view.owner = owner.palette!.flagColor;
        return view;
    }

    protected override void Update(float elapsed) => Fit(size == Vector2.zero ? parent!.size : size);
}
