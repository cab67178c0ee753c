using KX.Content;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Mods;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Game.Tests.Views;

public class MapPictureTests
{
    /// <summary>Only one of the two peoples has this building, and only on maps that contain it. There its houses look different, too.</summary>
    [Theory]
    [InlineData(ModType.Conquest)]
    [InlineData(ModType.None)]
    public void MapPictureShowsRaceSpecificBuildingsAsInMatch(ModType rules)
    {
        var pictures = GameContent.Load();
        var header = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        var (map, seats) = (MatchRecords.Load(header), header.players![..2]);
        map.frontObjectSource = DataAsset.Instantiate(map.frontObjectSource!); // the painted land is cached under this object
        var (builders, others) = (DataAsset.Instantiate(header.neutralRace!), header.neutralRace!);
        builders.id = 1;
        builders.buildingsFilter =
        [
            new()
            {
                buildingType = PointType.Special1,
                buildings = [Create(PointType.Special1, "building/cave"), Create(PointType.House, "building/throne")],
            },
        ];
        (seats[0].race, seats[1].race, header.players, header.neutralRace) = (builders, others, seats, builders);
        map.points.list =
        [
            new() { startType = PointType.House, startLevel = 1, startOwner = seats[0].player },
            new() { startType = PointType.House, startLevel = 1, startOwner = seats[1].player },
        ];
        map.routes.list.Clear(); // they led to the previous buildings
        PictureId usual = "building/valefolk/house-1";
        Assert.Equal([usual, usual], Show());
        map.points.list.Add(new() { startType = PointType.Special1, startLevel = 1, startOwner = seats[0].player });
        map.points.list.Add(new() { startType = PointType.Special1, startLevel = 1, startOwner = seats[1].player });
        Assert.Equal(["building/throne", usual, "building/cave", "building/cave"], Show());

        IEnumerable<PictureId> Show()
            => MapPicture.Build(pictures, new(pictures, header, map), header, map, rules).Select(building => building.picture!.id);
    }

    private static BuildingInfo Create(PointType type, PictureId look)
        => new() { parameters = new() { type = type, level = 1, skinsInfo = new() { header = new() { data = new() { viewResource = look } } } } };
}
