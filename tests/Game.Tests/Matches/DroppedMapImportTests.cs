using KX.Engine;
using Stage.Testing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Matches;
using VL2.Packs;
using VL2.UI.Popups;

namespace Game.Tests.Matches;

public sealed class DroppedMapImportTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName, usual = DataFolder.Path;
    private readonly Driver driver = new();

    public DroppedMapImportTests()
    {
        Scene.Find("screens/main")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        _ = FinishedMatches.instance; // starts listening for dropped files
    }

    public void Dispose()
    {
        DataFolder.Path = usual;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void DroppedMapFileIsImported()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.id, map.mapId, map.title) = (123_456, 123_456, "From a friend");
        var pack = new MapPack(RecordWriter.Write(map), []);
        Drop("damaged.uab", pack.ToBytes()[..^100]);
        driver.WaitUntil(WindowSystem.IsOpen<InfoScreen>);
        WindowSystem.Find<InfoScreen>()!.HideAtOnce();
        Drop("HILLS.UAB", pack.ToBytes()); // some systems use capital letters
        driver.WaitUntil(WindowSystem.IsOpen<MapScreen>);
        driver.Settle();
        Assert.True(DatabaseManager.instance.ownMaps.Has(pack));
        driver.Click("icon/bin");
        driver.Settle();
        driver.Click("Throw away");
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<MapScreen>() || DatabaseManager.instance.ownMaps.Has(pack));
    }

    /// <summary>Otherwise the player would ask the friend for another file, which wouldn't help either.</summary>
    [Fact]
    public void AnUnwritableMapFolderIsNotBlamedOnTheMap()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.id, map.mapId, map.title) = (123_457, 123_457, "From a friend");
        DataFolder.Path = Path.Combine(folder, "hills.uab", "no folder can be here");
        Drop("hills.uab", new MapPack(RecordWriter.Write(map), []).ToBytes());
        driver.WaitUntil(WindowSystem.IsOpen<InfoScreen>);
        Assert.Contains("This map can't be saved", driver.Dump());
    }

    private void Drop(string name, byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(folder, name), bytes);
        Application.DropFile(Path.Combine(folder, name));
    }
}
