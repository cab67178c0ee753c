/*
 * Tests the data check on tiny folders of records instead of the real content. Check adds a valid
 * house, a root and an article to the records of a test, writes them all to a RecordFolder, and
 * returns the errors that DataCheck finds there. As the added records cause no errors of their
 * own, what comes back is due to the planted ones. Other test classes call Check too, so a change
 * to its valid records affects them as well.
 */
using Game.Tests.Database;
using VL2.Content;

namespace Content.Tests;

public class DataCheckTests
{
    /// <summary>
    /// Takes the ids 1 and 2, the second one for its nested header, so planted records start at 3.
    /// Cases with "like": "house" copy its fields. OneMistakeIsReportedOnce replaces parts of this
    /// text, such as "20" and "\"id\": 1": if the spacing or numbers change here, those
    /// replacements silently do nothing.
    /// </summary>
    private const string House =
        """{ "class": "BuildingParametersInfo", "id": 1, "type": "House", "level": 1, "cost": 5, "maxValue": 20, "increaseTime": 1, "skinsInfo": { "header": { "id": 2, "data": {} } } }""";

    [Theory]
    [InlineData("""{ "class": "HeroRankInfo" }""", "This HeroRankInfo needs an \"id\"")]
    [InlineData("""{ "class": "HeroRankInfo", "id": 2 }""", "content/data/house.json(1) has the id 2 too; 3 is free")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house" }""", "This BuildingParametersInfo needs an \"id\"")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house", "id": 3 }""", "\"skinsInfo\" is copied from content/data/house.json")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house", "id": 3, "skinsInfo": null }""", "No other record names this one")]
    [InlineData("""{ "class": "CustomIconInfo", "id": 3, "iconResource": "no/picture" }""", "There is no picture \"no/picture\"")]
    [InlineData("""{ "class": "CustomIconInfo", "id": 3, "title": "No|Text" }""", "There is no text \"No|Text\"")]
    [InlineData("""{ "class": "EmotionInfo", "id": 3, "audioOnUse": "silence" }""", "There is no sound \"silence\"")]
    [InlineData("""{ "class": "HeroRankInfo", "id": 3, "rankId": 1, "rank": 1 }""", "has no field \"rank\"")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house", "id": 3, "upgrade": "castle", "skinsInfo": null }""",
        "There is no record \"castle\"")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house", "id": 3, "increaseTime": 0, "skinsInfo": { "header": { "id": 4, "data": {} } } }""", "The time for each unit must be above 0")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house", "id": 3, "type": "Smithy", "damageGlobalPercent": 1.1, "shieldGlobalPercent": 1.1, "skinsInfo": { "header": { "id": 4, "data": {} } } }""", "the range of a forge")]
    [InlineData("""{ "class": "BuildingParametersInfo", "like": "house", "id": 3, "type": "Special2", "skinsInfo": null }""", "No article of the library names a Special2")]
    [InlineData("""{ "class": "RaceInfo", "id": 3, "buildingsFilter": [{ "buildings": [{ "id": 4, "parameters": { "id": 5, "type": "House", "upgrade": "house" } }] }] }""", "can become house, which is missing here")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "neutralRace": { "id": 4, "buildings": [{ "id": 5, "parameters": "house" }] }, "players": [{ "race": { "id": 6 } }] }""", "has no House, which other peoples have")]
    [InlineData("""{ "class": "BuildingParametersInfo", "id": 3, "downgrade": { "id": 4, "upgrade": "planted" } }""", "\"cost\" is missing")]
    [InlineData("""{ "class": "ArticleInfo", "id": 3 }""", "An article needs a \"clientId\" above 0, so that texts can link to it; ")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "zones": { "list": [{ "points": [[0, 0], [50, 0], [10, 10], [0, 50]] }] } } }""", "none of them points inwards")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "points": { "list": [{ "position": [0, 700] }] } } }""",
        "Points lie between")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "points": { "list": [{ "position": [0, 0] }, { "position": [9, 0] }] } } }""", "Too near to the point 0")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "points": { "list": [{ "position": [0, 0] }, { "position": [900, 0] }] } } }""", "No route joins the points 0 and 1")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "gameMode": "Domination", "mapData": { "points": { "list": [{ "position": [0, 0] }] } } }""", "No points are marked as beacons")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "neutralRace": { "id": 4 }, "mapData": { "points": { "list": [{ "startType": "Cave", "startLevel": 1 }] } } }""", "has no Cave of level 1")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "gameMode": "Conquest, Domination", "neutralRace": { "id": 4, "buildingsFilter": [{ "modType": "Domination", "buildings": [{ "id": 5, "parameters": { "id": 6, "type": "Domination", "level": 1 } }] }] }, "mapData": { "points": { "list": [{ "startType": "Domination", "startLevel": 1 }] } } }""", "has no Domination of level 1 in a match of Conquest: its \"buildingsFilter\" or")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "points": { "list": [{ "values": [-30000, 1, 1, 1] }] } } }""", "\"startValue\" is at least 0")]
    [InlineData("""{ "class": "GroundStyle", "trees": ["a"], "undergrowth": ["a"] }""", "A style needs at least one colour")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "frontObjectSource": { "class": "MapScenery", "water": [{ "points": [[0, -50], [0, 50]], "width": 90 }] }, "routes": { "list": [{ "points": [[-300, 0], [300, 0]] }] } } }""", "Armies walk through water")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "tutorial": { "tutorialChapters": [{ "name": "a", "steps": [{ "class": "GOTOChapter", "gotoChapters": ["a"] }] }] } } }""", "start each other in a circle")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "tutorial": { "tutorialChapters": [{ "steps": [{ "class": "WaitPointCaught", "targetPointId": 4 }] }] } } }""", "There is no point 4")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "bot": { "triggerInfo": { "id": 4, "groups": [{ "elements": [{ "conditions": [{ "class": "ConditionPointCaptured", "index": 7 }] }] }] } } } }""", "There is no point 7")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "bot": { "triggerInfo": { "id": 4, "groups": [{ "elements": [{ "actions": [{ "class": "ActionOpenWalls", "walls": [2] }] }] }] } } } }""", "The script opens the wall 2")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "tutorial": { "tutorialChapters": [{ "steps": [{ "class": "WaitNextPanel" }] }] } } }""", "has no action that continues it")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "bot": { "triggerInfo": { "id": 4, "groups": [{ "comment": "late", "enabled": false }] } } } }""", "The script never activates the group")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "environment": { "autoSkills": { "skillSplines": [{ "skillType": "MovingFlame", "isEnabled": false }] } } } }""", "The script never activates MovingFlame")]
    [InlineData("""{ "class": "MapHeader", "id": 3, "mapId": 1, "mapData": { "environment": { "worms": { "wormConfigs": [{ "wormInfo": { "class": "WormInfo" } }] } } } }""", "A worm needs a body")]
    [InlineData("""{ "class": "AI6ComplexityInfo", "id": 3, "shared": { "minDelay": 4, "maxDelay": 2 } }""", "to decide?")]
    [InlineData("""{ "class": "MoraleInfo", "id": 3, "levels": [{ "requiredPoints": 5 }] }""", "The first level needs no points")]
    [InlineData("""{ "class": "InputConfig", "id": 3, "keyboardsItems": [{ "action": "Percent25", "key": "Q" }, { "action": "Percent50", "key": "Q" }] }""", "Q is already used for another action")]
    [InlineData("""{ "class": "InputConfig", "id": 3, "joystickItems": [{ "action": "LeftStick", "button": "Up" }] }""",
        "Battles don't handle the action LeftStick")]
    [InlineData("""{ "class": "InputConfig", "id": 3, "joystickItems": [{ "mode": "UnitsMove", "button": "Up" }, { "mode": "Emotion", "button": "Back" }, { "activationMode": "Emotion", "action": "EmotionCry", "button": "Up" }] }""",
        "Up has no effect: Emotion must be above UnitsMove")]
    [InlineData("""{ "class": "ShadowsInfo", "id": 3 }""", "A day needs")]
    [InlineData("""{ "class": "BattleParametersInfo", "id": 3 }""", "blizzardFillTime must be above 0")]
    public void EachErrorIsReportedWithItsFileAndLine(string planted, string message)
    {
        var errors = Check(("planted", $"// a comment\n{planted}"));
        // Place and message must belong to the same error. Further errors are allowed, since many
        // of these records are incomplete or named by no other record.
        Assert.Contains(errors, error => error.StartsWith("content/data/planted.json(2): ") && error.Contains(message));
        // The house must not get the blame, even if the planted record copies it or takes one of
        // its ids: the error belongs to the record that was added.
        Assert.DoesNotContain(errors, error => error.StartsWith("content/data/house.json"));
    }

    /// <summary>People who write a lesson copy this example, so it has to work.</summary>
    [Fact]
    public void TheExampleOfALessonInTheMenusHasNoErrors()
    {
        // Takes the text between the first "```json" and the next "```". Later examples on the
        // page aren't checked, and without any such block the index 1 throws, which fails the test
        // too.
        var guide = File.ReadAllText(Path.Combine(ProjectFiles.root, "content/data/menu-lessons/README.md"));
        // Here no message at all is tolerated, not even that no other record names this one.
        Assert.Empty(Check(("lesson", guide.Split("```json")[1].Split("```")[0])));
    }

    /// <summary>
    /// One mistake can easily lead to further messages, about the same record or about those that
    /// name it. These would hide the cause, so exactly one may remain.
    /// </summary>
    [Fact]
    public void OneMistakeIsReportedOnce()
    {
        // A copy of the house with the new ids 3 and 4, so that they don't clash with the real
        // one. Its only mistake is a text where "maxValue" needs a number. No other record names
        // it, but that must not be reported on top.
        Assert.Single(Check(("faulty", House.Replace("\"id\": 1", "\"id\": 3").Replace("\"id\": 2", "\"id\": 4").Replace("20", "\"many\""))));
        // The first record is cut off after its brace and can't be read. The second one names it,
        // and must not cause a message that there is no record "broken".
        Assert.StartsWith("content/data/broken.json",
            Assert.Single(Check(("broken", "{"), ("second", """{ "class": "BuildingInfo", "id": 3, "parameters": "broken" }"""))));
    }

    /// <summary>
    /// The second list holds names that count as used, here "Marshal|Name". "Common|Ok" isn't in it
    /// and still isn't reported, so the check must find that use by itself.
    /// </summary>
    [Fact]
    public void UnusedTextsAreReported()
        => Assert.Equal(["Nobody|Asks"], UnusedTextCheck.FindUnused(["Common|Ok", "Nobody|Asks", "Marshal|Name"], ["Marshal|Name"]));

    /// <summary>Checks the records of a test. Besides them, there are only a root and a house that is in use, both of them valid.</summary>
    internal static string[] Check(params (string name, string text)[] planted)
    {
        (string, string)[] valid =
        [
            ("data/house", House), ("data/database", """{ "class": "DatabaseMap" }"""),
            ("data/use", """{ "class": "ArticleInfo", "id": 9, "clientId": 1, "about": ["house"] }"""),
        ];
        // Names are paths below "data" without the extension: "planted" is reported as
        // content/data/planted.json. A planted record shouldn't be called house, database or use,
        // as these are taken.
        using var content = new RecordFolder([.. valid, .. planted.Select(record => ("data/" + record.name, record.text))]);
        // The errors are copied to an array before the folder is disposed, which happens when the
        // method returns.
        return [.. DataCheck.Run(content.path).errors];
    }
}
