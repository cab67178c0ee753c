using System.Buffers.Text;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using KX.Content;
using KX.Content.Data;
using VL2.Packs;

namespace VL2.Database;

/// <summary>Reads players' maps from packs, and checks them because they are untrusted input. Thread-safe.</summary>
/// <param name="game">The game's own records, to which these maps refer.</param>
public sealed partial class MapPackReader(RecordLoader game, RecordValidators validators)
{
    /// <summary>
    /// The maximum total area of zones and grass, as a multiple of the largest map's area. Each shape counts with the rectangle around it.
    /// </summary>
    private const float MaxCoverage = 3;

    private readonly HashSet<long> ids = [0, .. game.Origins.Keys.OfType<DatabaseItemBase>().Select(record => record.id)];
    private readonly HashSet<int> mapIds = [.. game.Origins.Keys.OfType<MapHeader>().Select(map => map.mapId)];
    private readonly float largest = game.Origins.Keys.OfType<MapHeader>().Max(map => map.size.x * map.size.y);

    /// <param name="name">The name of the map's record, such as "maps/hills".</param>
    /// <exception cref="InvalidDataException">The map is faulty or unfinished. The message says why.</exception>
    public MapHeader Read(MapPack pack, string name)
    {
        var map = ReadDraft(pack, name);
        return map.error == null ? map : throw new InvalidDataException(map.error);
    }

    /// <summary>Reads a map that may be unfinished. If it is, <see cref="MapHeader.error"/> says what is missing.</summary>
    /// <exception cref="InvalidDataException">The map is faulty, not only unfinished.</exception>
    public MapHeader ReadDraft(MapPack pack, string name)
    {
        try
        {
            var text = GetText(pack);
            MapJsonLimits.Check(text);
            var error = FindError(Check(name, text));
            var map = ReadUnchecked(pack, name);
            map.error = error;
            return map;
        }
        catch (Exception error) when (error is not InvalidDataException) // untrusted input can cause any exception
        {
            throw new InvalidDataException(error.Message, error);
        }
    }

    /// <summary>Reads a map that may be unfinished, without checking it.</summary>
    public MapHeader ReadUnchecked(MapPack pack, string name)
    {
        var map = ReadHeader(pack, name);
        map.pack = pack;
        if (map.mapData is { } build) map.mapData = BuildAnew(pack, name, build()?.frontObjectSource);
        return map;
    }

    /// <inheritdoc cref="RecordLoader.ReadValue"/>
    public object ReadValue(string text, Type type) => game.ReadValue(text, type);

    /// <summary>The text of a map with all links disabled: in the game's own texts, [words](library://12) is a link.</summary>
    private static byte[] GetText(MapPack pack) => Encoding.ASCII.GetBytes(LinkMiddle().Replace(pack.text, "]\\u200b("));

    /// <summary>Reads the map only to check each value. It is read again for use, since this loader keeps everything that it has read.</summary>
    private MapHeader Check(string name, byte[] text)
    {
        var values = new List<(object value, DataNode node)>();
        var loader = new RecordLoader(game, name, text, name, (value, node) => values.Add((value, node)), error => Fail(error.line, error.message));
        var map = loader.Find(name) as MapHeader;
        map?.OnLoad();
        foreach (var error in loader.Errors) Fail(error.line, error.message);
        if (map == null) throw new InvalidDataException("It isn't a map");
        if (ids.Contains(map.id) || mapIds.Contains(map.mapId))
            throw new InvalidDataException("Its \"id\" or its \"mapId\" belongs to another record");
        CheckSize(map);
        foreach (var (value, node) in values)
            if (value is PictureId or SoundId && !PlainName().IsMatch(node.text)) Fail(node.line, $"{node} is a path outside of the game's files");
        var parts = values.Where(entry => entry.value is not DataAsset);
        foreach (var (value, node) in loader.Origins.Select(entry => ((object)entry.Key, entry.Value)).Concat(parts))
            validators.Check(value, node, (at, message) => Fail(at.line, message), rule => !rule.isForFinished && !rule.needsGame);
        return map;
    }

    /// <summary>What a map still lacks before anybody can play on it; null if it is finished.</summary>
    private string? FindError(MapHeader map)
    {
        string? error = null;
        foreach (var part in new DataAsset?[] { map, map.GetCachedData() }.OfType<DataAsset>())
            validators.Check(part, DataNode.nothing, (_, message) => error ??= message, rule => rule.isForFinished);
        return error;
    }

    private void CheckSize(MapHeader map)
    {
        if (!(map.size is { x: > 0, y: > 0 } size && size.x * size.y <= largest))
            throw new InvalidDataException("Its landscape is larger than that of any map in the game");
        if (map.GetCachedData() is not { } data) return;
        var covered = data.zones.list.Select(zone => zone.points).Concat(data.environment.grass).Sum(GetExtent);
        if (!(covered <= MaxCoverage * largest)) throw new InvalidDataException("Its zones and its grass are too large");
    }

    private static float GetExtent(KX.Vector2[] corners) => corners.Length == 0 ? 0
        : (corners.Max(corner => corner.x) - corners.Min(corner => corner.x)) * (corners.Max(corner => corner.y) - corners.Min(corner => corner.y));

    private MapHeader ReadHeader(MapPack pack, string name)
        => new RecordLoader(game, name, GetText(pack), name).Find(name) as MapHeader ?? throw new InvalidDataException("It isn't a map");

    /// <summary>
    /// Returns a function that reads the map's data from the text on each call. The text takes far less memory than the data, and players can have
    /// many maps. All copies of the data share the same land, so that it is drawn only once.
    /// </summary>
    private Func<MapData?> BuildAnew(MapPack pack, string name, DataAsset? land) => () =>
    {
        var data = ReadHeader(pack, name).mapData?.Invoke();
        data?.frontObjectSource = land;
        return data;
    };

    private static void Fail(int line, string message) => throw new InvalidDataException($"line {line}: {message}");

    /// <summary>The characters between the words and the target of a link, also where they are escaped.</summary>
    [GeneratedRegex(@"(\]|\\u005d)(\(|\\u0028)", RegexOptions.IgnoreCase)]
    private static partial Regex LinkMiddle();

    /// <summary>The name of a file within the folders of the game.</summary>
    [GeneratedRegex(@"^([\w-]+(/[\w-]+)*)?\z")]
    private static partial Regex PlainName();
}

/// <summary>Checks the text of an untrusted map before any memory is allocated for its content.</summary>
internal static class MapJsonLimits
{
    /// <summary>The maximum number of JSON tokens in a map. Roads between forty buildings need 90000.</summary>
    private const int MaxValues = 120_000;

    /// <summary>
    /// The maximum number of objects in a map, since each can take much more memory than its text. The game's largest map has about 500.
    /// </summary>
    private const int MaxObjects = 10_000;

    /// <summary>The greatest number allowed. No distance, duration or count on a map is larger.</summary>
    private const double MaxNumber = 30_000;

    /// <summary>
    /// The maximum length of a single text in characters, since arranging a very long text on the screen takes far too long. Texts on the game's own
    /// maps have fewer than a hundred.
    /// </summary>
    private const int MaxTextLength = 1000;

    private const int LongestShown = 20;

    /// <summary>Fields that can have any number, since they are only ids or random seeds.</summary>
    private static readonly string[] freeNumbers = [.. RecordFiles.idFields, "seed"];

    /// <exception cref="InvalidDataException">The map has too many values, too large a number, or too long a text.</exception>
    /// <exception cref="JsonException">The text isn't valid JSON.</exception>
    public static void Check(ReadOnlySpan<byte> text)
    {
        var reader = new Utf8JsonReader(text, DataFile.options);
        var (values, objects, isFree) = (0, 0, false);
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.StartObject) objects++;
            if (++values > MaxValues || objects > MaxObjects) throw new InvalidDataException("It has more values than any map needs");
            if (reader.TokenType == JsonTokenType.Number && !isFree) CheckNumber(reader.ValueSpan);
            if (reader.TokenType is JsonTokenType.String or JsonTokenType.PropertyName && reader.ValueSpan.Length > MaxTextLength
                && reader.GetString()!.Length > MaxTextLength) // the letters are counted, since an escaped one takes six bytes
                throw new InvalidDataException($"No text of a map has more than {MaxTextLength} letters");
            isFree = reader.TokenType == JsonTokenType.PropertyName && IsFree(ref reader);
        }
    }

    private static void CheckNumber(ReadOnlySpan<byte> digits)
    {
        if (!Utf8Parser.TryParse(digits, out double number, out _) || !(Math.Abs(number) <= MaxNumber))
            throw new InvalidDataException($"No map needs such a number: {Encoding.ASCII.GetString(digits[..int.Min(LongestShown, digits.Length)])}");
    }

    private static bool IsFree(ref Utf8JsonReader reader)
    {
        foreach (var name in freeNumbers)
            if (reader.ValueTextEquals(name)) return true;
        return false;
    }
}
