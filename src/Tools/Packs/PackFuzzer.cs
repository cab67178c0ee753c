using System.Buffers.Binary;
using System.Text.RegularExpressions;
using VL2.Database;
using VL2.Packs;
using VL2.Views.Ground;

namespace Tools.Packs;

/// <summary>
/// Generates map packs that are damaged, or crafted to harm players who open them. <see cref="Make"/> always makes the same pack for the same number.
/// </summary>
/// <param name="maps">Valid maps. Most packs are changed copies of them.</param>
internal sealed partial class PackFuzzer(MapPackReader reader, params MapHeader[] maps)
{
    private const int Million = 1_000_000, MaxChanges = 3;

    private readonly string[] texts = Array.ConvertAll(maps, Write);

    /// <summary>Valid packs, to be damaged.</summary>
    private byte[][] packs => field ??= Array.ConvertAll(texts, text => Pack(text));

    /// <summary>Each function makes one crafted attack.</summary>
    private Func<byte[]>[] plans => field ??=
    [
        () => Pack(new string(' ', 20 * Million), length: 1000), // claims to have 1000 characters, but has 20 million
        () => WithPicture(Million, Million),
        () => WithPicture(PackedPicture.MaxSide, PackedPicture.MaxSide, count: 400), // less than 50 KB packed, but 1.6 GB when shown
        () => Pack("""{ "class": "MapHeader", "like": "maps/evil", "id": 100001, "mapId": 100001 }"""),
        .. "[{,0".Select<char, Func<byte[]>>(letter => () => Pack(new string(letter, Million / 2))),
        .. MaliciousMaps.MakeAll(texts[0]).Select<string, Func<byte[]>>(text => () => Pack(text)),
    ];

    /// <returns>A function that opens the pack.</returns>
    public Func<MapPack> Make(int number)
    {
        var random = new Random(number);
        if (number % 2 == 0)
        {
            var text = random.Next(4) == 0 ? Change(random, Pick(random, texts)) : new MapFuzzer(random).Apply(Read(Pick(random, texts)));
            return () => new(text, []); // not packed, because packing would take most of the time
        }
        var bytes = number / 2 < plans.Length ? plans[number / 2]() : Corrupt(random, [.. Pick(random, packs)]);
        return () => MapPack.Read(bytes);
    }

    private MapHeader Read(string text) => reader.ReadUnchecked(new(text, []), "maps/evil");

    private static byte[] Corrupt(Random random, byte[] pack) => random.Next(3) switch
    {
        0 => Damage(random, pack),
        1 => CorruptHeader(random, pack),
        _ => WithPicture(random.Next(), random.Next(Million)),
    };

    /// <summary>Writes a map with its landscape included, like a map made by a player.</summary>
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

    /// <summary>Replaces some values.</summary>
    private static string Change(Random random, string text)
    {
        for (var i = random.Next(MaxChanges); i >= 0; i--)
        {
            var values = Value().Matches(text);
            var value = values[random.Next(values.Count)];
            var other = random.Next(2) == 0 ? Pick(random, MaliciousMaps.surprises) : values[random.Next(values.Count)].Value;
            text = text[..value.Index] + other + text[(value.Index + value.Length)..];
        }
        return text;
    }

    private static byte[] Damage(Random random, byte[] pack)
    {
        for (var i = random.Next(10); i >= 0; i--) pack[random.Next(pack.Length)] = (byte)random.Next(256);
        return random.Next(3) == 0 ? pack[..random.Next(pack.Length)] : pack;
    }

    /// <summary>Overwrites the format mark, one of the two lengths behind it, or the picture count at the end.</summary>
    private static byte[] CorruptHeader(Random random, byte[] pack)
    {
        var places = new[] { 0, 4, 8, pack.Length - 4 };
        int[] lies = [int.MaxValue, int.MinValue, -1, 0, Million, random.Next()];
        BinaryPrimitives.WriteInt32LittleEndian(pack.AsSpan(Pick(random, places)), Pick(random, lies));
        return pack;
    }

    private static byte[] WithPicture(int width, int height, int count = 1)
    {
        var picture = new byte[100];
        new byte[] { 0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0, 0, 0, 13, 0x49, 0x48, 0x44, 0x52 }.CopyTo(picture, 0);
        BinaryPrimitives.WriteInt32BigEndian(picture.AsSpan(16), width);
        BinaryPrimitives.WriteInt32BigEndian(picture.AsSpan(20), height);
        var pictures = new MemoryStream();
        for (var i = 0; i < count; i++)
        {
            BinaryPrimitives.WriteInt32LittleEndian(picture.AsSpan(^4), i); // otherwise all pictures would be the same
            pictures.Write([(byte)picture.Length, 0, 0, 0, .. picture]);
        }
        return [.. Pack("{}")[..^4], .. BitConverter.GetBytes(count), .. pictures.ToArray()];
    }

    /// <summary>Packs a text without the checks that <see cref="MapPack"/> makes.</summary>
    private static byte[] Pack(string text, int? length = null)
    {
        var zipped = Zipper.ZipString(text);
        if (length is { } told) BinaryPrimitives.WriteInt32LittleEndian(zipped, told);
        var size = new byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(size, zipped.Length);
        return [.. "VMP1"u8, .. size, .. zipped, 0, 0, 0, 0];
    }

    private static T Pick<T>(Random random, T[] from) => from[random.Next(from.Length)];

    /// <summary>Matches numbers, strings, booleans, and lists and objects that contain no others of their kind.</summary>
    [GeneratedRegex("""(?<=: |\[|, )(-?\d[\d.]*|"[^"]*"|true|false|\[[^\[\]]*\]|\{[^{}]*\})(?=[,\]\n ])(?! *:)""")]
    private static partial Regex Value();
}
