using System.Buffers.Binary;
using System.Text;
using System.Text.RegularExpressions;
using KX.Content.Data;
using VL2.Database;
using VL2.Packs;
using VL2.Views.Ground;

namespace Tools.Packs;

/// <summary>
/// Makes packs as nobody should ever get them: damaged on their way, or thought out by somebody who wants to break other people's games. Each number
/// gives the same one again.
/// </summary>
/// <param name="maps">They begin as these, so that much of them is sound.</param>
internal sealed partial class EvilPacks(params MapHeader[] maps)
{
    private const int Million = 1_000_000, MostChanges = 3, MostRepeated = 4096;
    private const string Place = "the evil part";

    /// <summary>What stands in the place of something else.</summary>
    private static readonly string[] surprises =
    [
        "0", "-1", "1", "0.00001", "29999", "-29999", "1e30", "-1e-30", "2147483648", "1e999", "null", "true", "[]", "{}", "\"\"", "[[]]", "[null]",
        "[{}]", "\"maps/evil\"", "\"../../../../../etc/passwd\"", "\"/etc/passwd\"", "\"own/../../x\"", "\"races/valefolk\"", "\"{0}{9}\"",
        "{ \"like\": \"maps/evil\" }", "{ \"class\": \"Process\" }", "{ \"class\": \"MapHeader\" }", "\"Library|Links\"",
    ];

    private readonly string[] texts = Array.ConvertAll(maps, Write);

    /// <summary>Sound ones, to be damaged.</summary>
    private byte[][] packs => field ??= Array.ConvertAll(texts, text => Pack(text));

    /// <summary>Each is one thought, so it is tried only once.</summary>
    private Func<byte[]>[] plans => field ??=
    [
        () => Pack(new string(' ', 20 * Million), length: 1000), // hardly a kilobyte, until somebody unpacks it
        () => WithPicture(Million, Million),
        () => Pack("""{ "class": "MapHeader", "like": "maps/evil", "id": 100001, "mapId": 100001 }"""),
        .. "[{,0".Select<char, Func<byte[]>>(letter => () => Pack(new string(letter, Million / 2))),
        .. texts.SelectMany(Plan).Select<string, Func<byte[]>>(text => () => Pack(text)),
    ];

    /// <returns>What somebody does to open it.</returns>
    public Func<MapPack> Make(int number)
    {
        var random = new Random(number);
        if (number % 2 == 0)
        {
            var text = Change(random, Pick(random, texts));
            return () => new(text, []); // to pack all of them would take most of the time
        }
        var bytes = number / 2 < plans.Length ? plans[number / 2]() : Spoil(random, [.. Pick(random, packs)]);
        return () => MapPack.Read(bytes);
    }

    private static byte[] Spoil(Random random, byte[] pack) => random.Next(3) switch
    {
        0 => Damage(random, pack),
        1 => Lie(random, pack),
        _ => WithPicture(random.Next(), random.Next(Million)),
    };

    /// <summary>Maps in which one part has been thought out by somebody. Some of these become large.</summary>
    private static IEnumerable<string> Plan(string text)
    {
        foreach (var surprise in surprises) yield return Insert(text, "frontObjectSource", $"{{ \"class\": \"MapScenery\", \"style\": {surprise} }}");
        yield return Insert(text, "environment", $"{{ \"battleRoyal\": {{ {Frames("startPositions")}, {Frames("points")} }} }}");
        for (var count = 1; count <= MostRepeated; count *= 4)
        {
            yield return Insert(text, "frontObjectSource", $"{{ \"class\": \"MapScenery\", \"style\": \"scenery/styles/snow\", {List("hills",
                Repeat(count, "{ \"points\": [[0, 0], [900, 0], [0, 900]], \"height\": 29999 }"))[2..]}");
            yield return Insert(text, "zones", List("list", Repeat(count, "{ \"points\": [[-29999, -29999], [29999, -29999], [0, 29999]] }")));
            yield return Insert(text, "environment", $"{{ \"worms\": {List("wormConfigs", Repeat(count, "{}"))} }}");
            yield return Insert(text, "environment",
                $"{{ \"mapScrollerConfig\": {List("actionSequence", Repeat(count, "{ \"class\": \"GotoStep\" }"))} }}");
            yield return Insert(text, "tutorial", List("tutorialChapters",
                Repeat(count, "{ \"name\": \"a\", \"steps\": [{ \"class\": \"GOTOChapter\", \"gotoChapters\": [\"a\"] }] }")));
        }
    }

    /// <summary>With the land in it, as if a player had made the map.</summary>
    private static string Write(MapHeader map)
    {
        var own = DataAsset.Instantiate(map);
        (own.id, own.mapId) = (OwnMaps.FirstNumber, OwnMaps.FirstNumber);
        var data = MatchRecords.Load(map);
        data.frontObjectSource = DataAsset.Instantiate((MapScenery)data.frontObjectSource!);
        data.frontObjectSource.name = "";
        own.mapData = () => data;
        return RecordWriter.Write(own);
    }

    /// <summary>Puts something else in the place of some values.</summary>
    private static string Change(Random random, string text)
    {
        for (var i = random.Next(MostChanges); i >= 0; i--)
        {
            var values = Value().Matches(text);
            var value = values[random.Next(values.Count)];
            var other = random.Next(2) == 0 ? Pick(random, surprises) : values[random.Next(values.Count)].Value;
            text = text[..value.Index] + other + text[(value.Index + value.Length)..];
        }
        return text;
    }

    /// <summary>Puts a part in the place of that of the map.</summary>
    private static string Insert(string text, string member, string value)
    {
        var map = DataFile.Parse(Encoding.UTF8.GetBytes(text), "");
        var parts = map["mapData"]!.members;
        parts.RemoveAll(part => part.name == member);
        parts.Insert(0, (member, new(DataNode.Kind.Text, Place)));
        return DataLayout.Write(map).Replace($"\"{Place}\"", value);
    }

    /// <summary>One that leads to the first, and goes back in time.</summary>
    private static string Frames(string name) => List(name, "{ \"durationInTicks\": -1, \"nextIndex\": 0 }")[2..^2];

    private static string List(string name, string parts) => $"{{ \"{name}\": [{parts}] }}";

    private static string Repeat(int count, string part) => string.Join(',', Enumerable.Repeat(part, count));

    private static byte[] Damage(Random random, byte[] pack)
    {
        for (var i = random.Next(10); i >= 0; i--) pack[random.Next(pack.Length)] = (byte)random.Next(256);
        return random.Next(3) == 0 ? pack[..random.Next(pack.Length)] : pack;
    }

    /// <summary>All lengths stand at the beginning, and that of the pictures' list at the end.</summary>
    private static byte[] Lie(Random random, byte[] pack)
    {
        var places = new[] { 0, 4, 8, pack.Length - 4 };
        int[] lies = [int.MaxValue, int.MinValue, -1, 0, Million, random.Next()];
        BinaryPrimitives.WriteInt32LittleEndian(pack.AsSpan(Pick(random, places)), Pick(random, lies));
        return pack;
    }

    private static byte[] WithPicture(int width, int height)
    {
        var picture = new byte[100];
        new byte[] { 0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0, 0, 0, 13, 0x49, 0x48, 0x44, 0x52 }.CopyTo(picture, 0);
        BinaryPrimitives.WriteInt32BigEndian(picture.AsSpan(16), width);
        BinaryPrimitives.WriteInt32BigEndian(picture.AsSpan(20), height);
        return [.. Pack("{}")[..^4], 1, 0, 0, 0, (byte)picture.Length, 0, 0, 0, .. picture];
    }

    /// <summary>Doesn't ask whether any of it makes sense, as <see cref="MapPack"/> would.</summary>
    private static byte[] Pack(string text, int? length = null)
    {
        var zipped = Zipper.ZipString(text);
        if (length is { } told) BinaryPrimitives.WriteInt32LittleEndian(zipped, told);
        var size = new byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(size, zipped.Length);
        return [.. "VMP1"u8, .. size, .. zipped, 0, 0, 0, 0];
    }

    private static T Pick<T>(Random random, T[] from) => from[random.Next(from.Length)];

    /// <summary>Numbers, texts, switches, and small lists and objects.</summary>
    [GeneratedRegex("""(?<=: |\[|, )(-?\d[\d.]*|"[^"]*"|true|false|\[[^\[\]]*\]|\{[^{}]*\})(?=[,\]\n ])(?! *:)""")]
    private static partial Regex Value();
}
