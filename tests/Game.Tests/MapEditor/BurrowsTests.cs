using KX;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.Views.Ground;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Game.Tests.MapEditor;

/// <summary>A map on which only the two players live. Each side is the other one, rotated by 180 degrees.</summary>
public sealed class BurrowsTests
{
    private readonly EditedMap edited;
    private readonly Buildings buildings;

    public BurrowsTests()
    {
        DatabaseManager.LoadIfNeeded();
        edited = new(DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!);
        buildings = new(edited);
        edited.Change((_, map) =>
        {
            for (var i = map.points.list.Count - 1; i >= 0; i--)
                if (map.points.list[i].startOwner == null) map.RemovePointAt(i);
        });
    }

    private MapData map => edited.state.map;

    private string? problem => MapProblem.Find(edited.state)?.text.key;

    [Fact]
    public void EachSideHasABurrowOfItsOwnWithTwoDoors()
    {
        var first = buildings.Put(PointType.Cave, new(-600, -390));
        Assert.Equal("Editor|OneDoor", problem);
        var second = buildings.Put(PointType.Cave, new(-300, 350));
        Assert.Null(problem);
        Assert.Equal([second], Burrows.FindOthers(map, first));
        Assert.Equal([FindCopy(second)], Burrows.FindOthers(map, FindCopy(first)));
        buildings.SetSoldiers(first, 20);
        Assert.Equal(20, map.points.list[second].values[0].startValue);
        buildings.Remove(second);
        Assert.Equal("Editor|OneDoor", problem);
    }

    [Fact]
    public void CopyOfBurrowHasTwoDoors()
    {
        buildings.Put(PointType.Cave, new(-600, -390));
        var door = buildings.Put(PointType.Cave, new(-300, 350));
        var count = map.points.list.Count;
        var copy = buildings.Copy(door);
        Assert.Null(problem);
        Assert.Single(Burrows.FindOthers(map, copy));
        edited.Undo();
        Assert.Equal(count, map.points.list.Count);
    }

    /// <summary>A new door and its copy on the other side lead nowhere at first. Pressing either of them connects the two.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABurrowCanLeadToTheOtherSide(bool isOldest)
    {
        var door = buildings.Put(PointType.Cave, new(-600, -390));
        Assert.True(buildings.JoinDoors(isOldest ? door : FindCopy(door)));
        Assert.Equal([FindCopy(door)], Burrows.FindOthers(map, door));
        Assert.False(buildings.JoinDoors(door));

        var owner = map.points.list.Find(point => point.startOwner != null)!.startOwner;
        buildings.SetOwner(door, owner);
        Assert.Equal([owner, owner], new[] { door, FindCopy(door) }.Select(other => map.points.list[other].startOwner));
    }

    [Fact]
    public void ThereIsOneGraveyardForBothSides()
    {
        edited.Change((_, map) => (map.frontObjectSource, map.zones) = (new MapScenery { style = edited.state.scenery.style }, new())); // a plain
        var count = map.points.list.Count;
        buildings.Put(PointType.Graveyard, new(-500, -300));
        var besideMiddle = new Vector2(140, 0);
        var graveyard = buildings.Put(PointType.Graveyard, besideMiddle); // too close to the middle for a second one
        Assert.Equal(count + 1, map.points.list.Count);
        Assert.Equal(besideMiddle, map.points.list[graveyard].position);
        Assert.Equal("Turned", Symmetry.Find(map).name);
    }

    private int FindCopy(int building) => Symmetry.FindCopy(map, building, buildings.symmetry.images[0]);
}
