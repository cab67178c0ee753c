/*
 * Checks how a player's own maps are saved, found again, shared and played. Most tests take map 1
 * of the loaded database, give it the number 100001 and store it with OwnMaps.Save or as a plain
 * file. They then read it back through Load, which builds a new DatabaseManager. MapPackStore.Keep
 * holds a version of a map apart from its file, so that a match can find it after the file has
 * changed. The tests share one folder on disk, which the constructor creates and Dispose deletes
 * with everything in it.
 */
using KX.Engine;
using SkiaSharp;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.MapEditor.Generator;
using VL2.Packs;
using VL2.Views.Ground;

namespace Game.Tests.Database;

public sealed class OwnMapsTests : IDisposable
{
    private readonly string folder = ContentFolder.OfPlayer("data/maps");

    public OwnMapsTests()
    {
        GameContent.Load();
        Directory.CreateDirectory(folder);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void OwnMapIsPlayableButNotInSharedRecords()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.id, map.mapId, map.title) = (100001, 100001, "Three Hills");
        // Writes the file directly, without OwnMaps.Save, so this also covers a map that was put
        // into the folder by hand.
        Add("hills", RecordWriter.Write(map));
        var database = Load();
        var found = database.matches.FindMap(100001)!;
        Assert.Equal("Three Hills", Localization.Get(found.GetTitle()));
        // The match must get the map's own data too, so its routes are counted against those of
        // the map it was written from.
        var match = database.matches.Create(MatchRecords.AssignSeats(found, seed: 1, new()), new());
        Assert.Equal(MatchRecords.Load(map).routes.list.Count, match.map.routes.list.Count);
        Assert.Null(database.sharedMatches.FindMap(100001)); // not available to others
    }

    [Fact]
    public void SavedMapContainsItsPictures()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId, map.title) = ("maps/mine", 100001, 100001, "Три холма");
        using var drawing = new SKBitmap(1200, 600);
        // The data is loaded before mapData is replaced below, because the new scenery takes over
        // the style of the old one.
        var (data, picture) = (MatchRecords.Load(map), CustomMapPictures.Add(drawing.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray()));
        var style = ((MapScenery)data.frontObjectSource!).style;
        data.frontObjectSource = new MapScenery { style = style, things = [new() { picture = picture, scale = 1 }] };
        // The map gives its data through a function, so the changed data has to be returned from
        // there for RecordWriter to write it.
        map.mapData = () => data;
        OwnMaps.Save(map, RecordWriter.Write(map));
        var found = Load().matches.FindMap(100001)!;
        Assert.Equal(map.title, found.title);
        Assert.Equal(picture, ((MapScenery)MatchRecords.Load(found).frontObjectSource!).things[0].picture);
        Assert.Equal(picture.name, Assert.Single(found.pack!.pictures).name);
        OwnMaps.Delete(found);
        Assert.Null(Load().matches.FindMap(100001));
    }

    [Fact]
    public void ReplayUsesMapVersionOfItsMatch()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId, map.title) = ("maps/mine", 100001, 100001, "Before");
        // The order matters: this version is saved, loaded and put into the pack store before the
        // second Save overwrites it under the same name and number.
        OwnMaps.Save(map, RecordWriter.Write(map));
        var played = Load().matches.FindMap(100001)!;
        // The match notes the pack as well as the number of its map. By number alone FindMap gives
        // "After", while Create follows the pack and gives "Before".
        var match = MatchRecords.AssignSeats(played, seed: 1, new());
        MapPackStore.Keep(played.pack!);
        map.title = "After";
        OwnMaps.Save(map, RecordWriter.Write(map));
        var database = Load();
        Assert.Equal("After", database.matches.FindMap(100001)!.title.key);
        Assert.Equal("Before", database.matches.Create(match, new()).mapHeader.title.key);
        // With an empty list of packs to keep, the old version must be gone, even when it is asked
        // for by both number and pack.
        database = Load();
        database.packs.KeepOnly(() => []); // no replay refers to it any more
        Assert.Null(database.matches.FindMap(match.mapId, match.pack));
    }

    [Fact]
    public void ReplayOnGeneratedMapWorksAfterRestart()
    {
        var map = MapGenerator.Generate(5, playersCount: 2);
        // This map is not saved with OwnMaps, so the new database can find it just by the pack
        // kept here.
        MapPackStore.Keep(map.pack!);
        var found = Load().matches.Create(MatchRecords.AssignSeats(map, seed: 1, new()), new()).mapHeader;
        Assert.Equal((map.pack!.mark, map.title), (found.pack!.mark, found.title));
    }

    /// <summary>A battle changes its map data, and the file may be deleted by then.</summary>
    [Fact]
    public void AMatchDoesntChangeTheMapOfTheNextOne()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId) = ("maps/mine", 100001, 100001);
        OwnMaps.Save(map, RecordWriter.Write(map));
        var found = Load().matches.FindMap(100001)!;
        // The file is deleted before the map data is first loaded from the found map, so that data
        // can't depend on the file.
        OwnMaps.Delete(found);
        var first = MatchRecords.Load(found);
        // Emptying the points of one loaded copy must not show in the next one. Writing the map
        // again below has to give the exact text of its pack.
        first.points.list.Clear();
        Assert.Same(first.frontObjectSource, MatchRecords.Load(found).frontObjectSource); // it is painted only once
        Assert.Equal(found.pack!.text, RecordWriter.Write(found));
    }

    /// <summary>The author can finish such a map later.</summary>
    [Fact]
    public void AnUnfinishedMapIsListedWithItsError()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId) = ("maps/mine", 100001, 100001);
        var data = MatchRecords.Load(map);
        // Removes each road that starts or ends at point 1, so no road leads to that point any
        // more. Its position is then the one place that MapProblem.Find has to return.
        data.routes.list.RemoveAll(road => road.pointFromId == 1 || road.pointToId == 1);
        map.mapData = () => data;
        OwnMaps.Save(map, RecordWriter.Write(map));
        var found = Load().matches.FindMap(100001)!;
        Assert.Contains("No route joins", found.error);
        Assert.Equal("Editor|Lonely", MapProblem.Describe(found).key);
        Assert.Equal([data.points.list[1].position], MapProblem.Find(MapState.Of(found))!.places);
        Assert.Throws<InvalidDataException>(() => DatabaseManager.instance.mapFiles.ReadValid(map.name, found.pack!.text)); // it can't be shared
    }

    /// <summary>Roads that the editor finds between many obstacles can cross the edge of a cliff.</summary>
    [Fact]
    public void OwnMapsMayHaveRoadsThroughWater()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId) = ("maps/mine", 100001, 100001);
        var data = MatchRecords.Load(map);
        // The scenery loses its fords, so a road that crosses water has none to use there. The map
        // must still load without an error.
        var land = DataAsset.Instantiate((MapScenery)data.frontObjectSource!);
        (land.name, land.fords) = ("", []);
        data.frontObjectSource = land;
        map.mapData = () => data;
        OwnMaps.Save(map, RecordWriter.Write(map));
        Assert.Null(Load().matches.FindMap(100001)!.error);
    }

    /// <summary>A friend's map can have the same number as another map.</summary>
    [Fact]
    public void ReceivedMapDoesntReplaceMapWithSameNumber()
    {
        var map = DataAsset.Instantiate(DatabaseManager.instance.matches.FindMap(1)!);
        (map.name, map.id, map.mapId, map.title) = ("maps/own-100001", 100001, 100001, "Mine");
        OwnMaps.Save(map, RecordWriter.Write(map));
        map.title = "Yours";
        // The title is already "Yours" when the pack is written, but the file on disk still says
        // "Mine". Both have the number 100001.
        var (database, given) = (Load(), new MapPack(RecordWriter.Write(map), []));
        // Keeping the same pack twice gives the same map, so receiving it again adds no second
        // entry.
        Assert.Same(database.ownMaps.Keep(given), database.ownMaps.Keep(given));
        Assert.Equal(["Mine", "Yours"], Load().matches.Get<MapHeader>(own => own.pack != null).Select(own => own.title.key));
    }

    [Fact]
    public void DamagedMapsAreSkippedWithWarning()
    {
        // Each entry is a file name, its text and a part of the expected warning. For "half" that
        // part is empty, which every text contains, so there the test asks just for a warning that
        // names the file.
        var files = new (string name, string text, string error)[]
        {
            ("torn", "{ \"class\": ", "Expected"),
            ("typo", Change("\"fogOfWar\": 3"), "line 2: 3 stands where true or false belongs"),
            ("lost", Change("\"neutralRace\": \"races/nobody\""), "line 2: There is no record \"races/nobody\""),
            ("empty", Change("\"players\": []"), "Such a map is made for 2 to 4 players"),
            ("half", Change("\"mapData\": { \"points\": { \"list\": null } }"), ""),
            ("taken", """{ "class": "MapHeader", "like": "maps/two-fords", "id": 100001, "mapId": 1 }""", "belongs to another record"),
            ("hero", """{ "class": "HeroInfo", "id": 100001, "clientId": 99 }""", "It isn't a map"),
        };
        foreach (var (name, text, _) in files) Add(name, text);
        using var log = new CapturedLog();
        var maps = Load().matches.Get<MapHeader>().ToArray();
        // The count must equal that of the maps without a pack, so none of the damaged files may
        // be listed, not even in part.
        Assert.Equal(DatabaseManager.GetFiltered<MapHeader>(map => map.pack == null).Length, maps.Length);
        foreach (var (name, _, error) in files)
            Assert.Contains(log.lines,
                line => line.level == LogLevel.Warning && line.text.StartsWith("Ignored the map ")
                    && line.text.Contains($"{name}.json") && line.text.Contains(error));

        static string Change(string line)
            => $"{{ \"class\": \"MapHeader\", \"like\": \"maps/two-fords\", \"id\": 100001, \"mapId\": 100001,\n{line} }}";
    }

    private void Add(string name, string text) => File.WriteAllText(Path.Combine(folder, $"{name}.json"), text);

    /// <summary>
    /// Reads all records anew, so what a test finds comes from storage and not from the map object
    /// it still holds.
    /// </summary>
    private static DatabaseManager Load()
    {
        var database = new DatabaseManager();
        database.Load(ContentFolder.Of("data"));
        return database;
    }
}
