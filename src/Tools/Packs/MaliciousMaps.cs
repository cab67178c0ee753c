using System.Text;
using KX.Content.Data;

namespace Tools.Packs;

/// <summary>Maps that are crafted to break other players' games.</summary>
internal static class MaliciousMaps
{
    private const int MaxRepeated = 4096;
    private const string Place = "the evil part", Usual = "\"style\": \"scenery/styles/snow\"";

    /// <summary>Values that replace valid ones.</summary>
    public static readonly string[] surprises =
    [
        "0", "-1", "1", "0.00001", "29999", "-29999", "1e30", "-1e-30", "2147483648", "1e999", "null", "true", "[]", "{}", "\"\"", "[[]]", "[null]",
        "[{}]", "\"maps/evil\"", "\"../../../../../etc/passwd\"", "\"/etc/passwd\"", "\"own/../../x\"", "\"races/valefolk\"", "\"{0}{9}\"",
        "{ \"like\": \"maps/evil\" }", "{ \"class\": \"Process\" }", "{ \"class\": \"MapHeader\" }", "\"Library|Links\"",
    ];

    private static readonly (int count, int width, int reach)[] tangles =
        [(1990, 20, 900), (400, 200, 900), (400, 0, 900), (100, 2000, 900), (100, 0, 29_999)];

    /// <param name="text">The text of a valid map, on which all results are based.</param>
    public static IEnumerable<string> MakeAll(string text)
    {
        foreach (var surprise in surprises) yield return InsertLand(text, $"\"style\": {surprise}");
        yield return Insert(text, "environment", $"{{ \"battleRoyal\": {{ {Frames("startPositions")}, {Frames("points")} }} }}");
        foreach (var land in MakeLands().Concat(MakeSprays())) yield return InsertLand(text, land);
        foreach (var ways in MakeWays()) yield return Insert(text, "environment", $"{{ \"autoSkills\": {List("skillSplines", ways)} }}");
        yield return text.Replace("\"values\": [", "\"values\": [-29999, -29999, -29999, -29999], \"screenGroups\": [");
        yield return Insert(text, "title", $"\"{new string('a', 100_000)}\"", isOfHeader: true);
        for (var count = 1; count <= MaxRepeated; count *= 4)
        {
            yield return InsertLand(text,
                $"{Usual}, {List("hills", Repeat(count, "{ \"points\": [[0, 0], [900, 0], [0, 900]], \"height\": 500 }"))[2..^2]}");
            yield return Insert(text, "zones", List("list", Repeat(count, "{ \"points\": [[-29999, -29999], [29999, -29999], [0, 29999]] }")));
            yield return Insert(text, "environment", $"{{ \"worms\": {List("wormConfigs", Repeat(count, "{}"))} }}");
            yield return Insert(text, "environment",
                $"{{ \"mapScrollerConfig\": {List("actionSequence", Repeat(count, "{ \"class\": \"GotoStep\" }"))} }}");
            yield return Insert(text, "tutorial", List("tutorialChapters",
                Repeat(count, "{ \"name\": \"a\", \"steps\": [{ \"class\": \"GOTOChapter\", \"gotoChapters\": [\"a\"] }] }")));
        }
    }

    /// <summary>Landscapes that could crash the game, or that could take very long to paint or to find paths on.</summary>
    private static IEnumerable<string> MakeLands()
    {
        yield return "\"style\": { \"trees\": [\"nature/oak\"], \"undergrowth\": [\"nature/fern\"] }"; // this style lacks the required "tones"
        foreach (var kind in (string[])["water", "hills", "chasms", "halls", "isles", "ramps", "patches", "regions", "bridges", "fords"])
            foreach (var (count, width, reach) in tangles)
                yield return $"{Usual}, \"{kind}\": [{{ \"width\": {width}, \"points\": [{Tangle(count, reach)}]{(kind == "regions" ? $", {Usual}" : "")} }}]";
    }

    /// <summary>Particles in extreme numbers or with invalid values.</summary>
    private static IEnumerable<string> MakeSprays()
    {
        (string name, string value)[] sound =
        [
            ("picture", "\"effect/smoke\""), ("rate", "10"), ("burst", "5"), ("life", "[1, 2]"), ("scale", "[1, 2]"),
            ("sizeOverLife", "[[0, 1]]"), ("colorOverLife", "[[0, \"#ffffff\"]]"),
        ];
        foreach (var surprise in surprises)
            foreach (var changed in sound)
                yield return MakeSpray(1, string.Join(", ", sound.Select(field => $"\"{field.name}\": {(field == changed ? surprise : field.value)}")));
        foreach (var count in (int[])[1, 60, 400])
            yield return MakeSpray(count,
                "\"picture\": \"effect/glow\", \"rate\": 200, \"burst\": 200, \"life\": [20, 20], \"scale\": [10, 10], \"speed\": [0, 1e9]");
    }

    private static string MakeSpray(int count, string layer)
        => $"{Usual}, {List("things", Repeat(count, $"{{ \"picture\": \"nature/rock\", \"spray\": {{ \"layers\": [{{ {layer} }}] }} }}"))[2..^2]}";

    /// <summary>Paths on which flames move, some with far more flames than a battle allows.</summary>
    private static IEnumerable<string> MakeWays()
        => from count in (int[])[1, 10, 220]
           from period in (string[])["0.01", "0.1", "1"]
           from velocity in (string[])["0.01", "100"]
           select Repeat(count, $"{{ \"skillType\": \"MovingFlame\", \"emitPeriod\": {period}, \"velocity\": {velocity}, \"points\": [[-1300, 0], [1300, 0]] }}");

    /// <summary>A line in which most pairs of segments cross each other.</summary>
    private static string Tangle(int count, int reach) => string.Join(',', Enumerable.Range(0, count)
        .Select(i => $"[{(int)(reach * Math.Cos(i * 2.4))}, {(int)(reach * Math.Sin(i * 2.5))}]"));

    private static string InsertLand(string text, string land)
        => Insert(text, "frontObjectSource", $"{{ \"class\": \"MapScenery\", {land} }}");

    /// <summary>Adds or replaces a member of the map's data, or of its header.</summary>
    private static string Insert(string text, string member, string value, bool isOfHeader = false)
    {
        var map = DataFile.Parse(Encoding.UTF8.GetBytes(text), "");
        var parts = (isOfHeader ? map : map["mapData"]!).members;
        parts.RemoveAll(part => part.name == member);
        parts.Insert(isOfHeader ? 1 : 0, (member, new(DataNode.Kind.Text, Place)));
        return DataFormatter.Write(map).Replace($"\"{Place}\"", value);
    }

    /// <summary>A list with a single frame, which has a negative duration and refers back to itself.</summary>
    private static string Frames(string name) => List(name, "{ \"durationInTicks\": -1, \"nextIndex\": 0 }")[2..^2];

    private static string List(string name, string parts) => $"{{ \"{name}\": [{parts}] }}";

    private static string Repeat(int count, string part) => string.Join(',', Enumerable.Repeat(part, count));
}
