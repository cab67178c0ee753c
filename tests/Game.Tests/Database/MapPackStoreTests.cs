using KX.Engine;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Packs;

namespace Game.Tests.Database;

public sealed class MapPackStoreTests
{
    /// <summary>A server can send new maps endlessly, and change a room's map many times per second.</summary>
    [Fact]
    public void MapsFromServerAreLimitedInSizeAndNotStoredOnDisk()
    {
        GameContent.Load();
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId) = ("maps/mine", 100001, 100001);
        var packs = DatabaseManager.instance.packs;
        var first = Tell(0)!;
        Assert.Same(first, packs.Find(first.pack!.mark));
        Assert.False(File.Exists(Path.Combine(DataFolder.Path, "Packs", first.pack.mark + MapPack.Ending)));
        packs.room = first.pack.size * 5 / 2;
        Assert.NotNull(Tell(1));
        Assert.NotNull(Tell(2));
        Assert.Null(Tell(3));
        Assert.Same(first, Tell(0)); // a map that is already stored takes no more space

        MapHeader? Tell(int number)
        {
            map.title = $"Ever new {number}";
            return packs.Take(Convert.ToBase64String(new MapPack(RecordWriter.Write(map), []).ToBytes()));
        }
    }
}
