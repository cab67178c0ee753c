/*
 * Checks how RecordLoader turns a folder of JSON files into linked records. Each test writes its
 * files with RecordFolder, loads them, and looks at the records found by name and at the list of
 * errors. A fault is reported with its file and line instead of being thrown, so the sound parts
 * of the same folder can still be used.
 */
using VL2.Database;
using VL2.Gameplay.Modules.Mods;

namespace Game.Tests.Database;

public class RecordLoaderTests
{
    [Fact]
    public void CircularReferencesAreResolved()
    {
        // Each house names the other, so neither can be complete before the other one exists. The
        // name of a record is its path in the folder without the ending.
        using var folder = new RecordFolder(
            ("house-1", """{ "class": "BuildingParametersInfo", "id": 1, "upgrade": "more/house-2", "cost": 5 }"""),
            ("more/house-2", """{ "class": "BuildingParametersInfo", "id": 2, "downgrade": "house-1" } // the last level"""));
        var loader = folder.Load();
        Assert.Empty(loader.Errors);
        var first = (BuildingParametersInfo)loader.Find("house-1")!;
        Assert.Same(first, first.upgrade!.downgrade);
        Assert.Equal("more/house-2", first.upgrade.name);
        Assert.Equal(5, first.cost.value);
    }

    [Fact]
    public void RecordInheritsMissingFieldsFromLike()
    {
        // The chain goes from "c" over "b" to "a". So "c" has its own id 3, takes level 2 from
        // "b", which overrules the 1 of "a", and gets range 90 and offset [3, 4] from "a".
        using var folder = new RecordFolder(
            ("a", """{ "class": "BuildingParametersInfo", "id": 1, "type": "House", "level": 1, "fireRange": 90, "soulsOffset": [3, 4] }"""),
            ("b", """{ "class": "BuildingParametersInfo", "like": "a", "id": 2, "level": 2 }"""),
            ("c", """{ "class": "BuildingParametersInfo", "like": "b", "id": 3 }"""));
        var copy = (BuildingParametersInfo)folder.Load().Find("c")!;
        Assert.Equal((3, 2, 90f, 4f), (copy.id, copy.level, copy.fireRange, copy.soulsOffset.y));
    }

    [Fact]
    public void NestedObjectsAndSimpleValuesAreRead()
    {
        // Covers the short forms: several flags in one text, a colour as hex digits, a position as
        // a pair, and a whole record written in place of a reference. A comma after the last field
        // is allowed.
        using var folder = new RecordFolder(("map", """
            {
              "class": "MapHeader",
              "id": 1,
              "gameMode": "Conquest, Domination",
              "seasonConfig": { "mapSeason": "Winter" },
              "neutralRace": { "id": 2, "uiColor": "#ff0000" },
              "mapData": { "points": { "list": [{ "position": [10, 20] }] } },
            }
            """));
        var loader = folder.Load();
        var map = (MapHeader)loader.Find("map")!;
        Assert.Empty(loader.Errors);
        Assert.Equal(ModType.Conquest | ModType.Domination, map.gameMode);
        // The red part "ff" is 255 of 255, so it is read as 1.
        Assert.Equal(1, map.neutralRace!.uiColor.r);
        Assert.Equal(20, map.mapData!()!.points.list.Single().position.y);
    }

    [Fact]
    public void MapDataIsReloadedForEachBattle()
    {
        using var folder = new RecordFolder(("map",
            """{ "class": "MapHeader", "id": 1, "mapData": { "points": { "list": [{ "startLevel": 2 }] } } }"""));
        var loader = folder.Load();
        // Taken before the map data is first asked for, so that the last check can show that
        // loading it twice adds no origins.
        var count = loader.Origins.Count;
        var map = (MapHeader)loader.Find("map")!;
        map.OnLoad();
        // Changes the data as a battle would. After the second OnLoad the level must be 2 again,
        // as in the file.
        map.GetCachedData()!.points.list[0].startLevel = 5;
        map.OnLoad();
        Assert.Equal(2, map.GetCachedData()!.points.list[0].startLevel);
        Assert.Equal(count, loader.Origins.Count); // otherwise it would keep all maps that were ever played
    }

    /// <summary>
    /// Each line is put into an otherwise sound record. A number in quotes is no valid name for a
    /// type, although .NET can parse one as an enum value, and 1e99 is too large for a float.
    /// </summary>
    [Theory]
    [InlineData("\"radios\": 3", "has no field \"radios\"")]
    [InlineData("\"fireRange\": \"wide\"", "\"wide\" stands where a number belongs")]
    [InlineData("\"cost\": 2.5", "2.5 stands where a whole number")]
    [InlineData("\"type\": \"Palace\"", "\"Palace\" is none of")]
    [InlineData("\"type\": \"3\"", "\"3\" is none of")]
    [InlineData("\"upgrade\": \"nowhere\"", "There is no record \"nowhere\"")]
    [InlineData("\"upgrade\": \"hero\"", "has the class HeroInfo, and BuildingParametersInfo belongs here")]
    [InlineData("\"upgrades\": 7", "7 stands where a list belongs")]
    [InlineData("\"like\": \"faulty\"", "is like this record itself")]
    [InlineData("\"like\": \"hero\"", "\"hero\" is no BuildingParametersInfo")]
    [InlineData("\"name\": \"Palace\"", "has no field \"name\"")]
    [InlineData("\"class\": \"BuildingParametersInfo\"", "\"class\" stands here twice")]
    [InlineData("\"soulsOffset\": [1]", "[1] stands where [x, y] belongs")]
    [InlineData("\"soulsOffset\": [1e99, 2]", "[1e99, 2] stands where [x, y] belongs")]
    public void AFaultIsReportedWithItsLineAndTheRestIsRead(string line, string message)
    {
        // The tested line is the fourth of its file, after the brace, the class and the comment.
        // The hero is there for the cases that refer to a record of the wrong class.
        using var folder = new RecordFolder(
            ("hero", """{ "class": "HeroInfo", "id": 5 }"""),
            ("faulty", $$"""
                {
                  "class": "BuildingParametersInfo",
                  // a comment
                  {{line}},
                  "id": 6,
                }
                """));
        var loader = folder.Load();
        var error = Assert.Single(loader.Errors);
        // The file is named by its place in the content folder, not by the temporary path.
        Assert.Equal(("content/data/faulty.json", 4), (error.file, error.line));
        Assert.Contains(message, error.message);
        // The id stands after the faulty line, so it shows that reading went on.
        Assert.Equal(6, ((BuildingParametersInfo)loader.Find("faulty")!).id);
    }

    [Fact]
    public void InvalidJsonFileDoesntAffectOtherFiles()
    {
        using var folder = new RecordFolder(("broken", "{\n\"class\": \n}"), ("sound", """{ "class": "HeroInfo", "id": 1 }"""));
        var loader = folder.Load();
        Assert.Equal(3, Assert.Single(loader.Errors).line);
        Assert.NotNull(loader.Find("sound"));
    }
}
