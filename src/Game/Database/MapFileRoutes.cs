using System.Text;
using System.Text.Json;
using KX;
using VL2.Database.Map;

namespace VL2.Database;

/// <summary>Inserts calculated routes into the text of a map's file. Everything else stays unchanged, including comments.</summary>
public static class MapFileRoutes
{
    private static readonly JsonReaderOptions options =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Whether a map's file contains map data. A map that is based on another one doesn't need any.</summary>
    public static bool HasData(string text)
    {
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(text), options);
        reader.Read();
        return EnterMember(ref reader, "mapData", out _);
    }

    /// <summary>Returns the text of the file with these routes, one on each line.</summary>
    public static string SetRoutes(string text, MapRoutesModule routes)
    {
        var lines = routes.list.Select(route => "\n      " + Write(route));
        var section = $"{{ \"list\": [{string.Join(",", lines)}\n    ] }}";
        var bytes = Encoding.UTF8.GetBytes(text);
        var (start, end, isNew) = FindRoutes(bytes);
        if (isNew) section = $",\n    \"routes\": {section}";
        return Encoding.UTF8.GetString(bytes.AsSpan(0, start)) + section + Encoding.UTF8.GetString(bytes.AsSpan(end));
    }

    private static string Write(MapRoutesModule.SplineRouteInfo route)
        => $"{{ \"pointFromId\": {route.pointFromId}, \"pointToId\": {route.pointToId}, "
            + $"\"points\": [{string.Join(", ", route.points.Select(point => Write(point.position)))}] }}";

    private static string Write(Vector2 position) => $"[{(int)MathF.Round(position.x)}, {(int)MathF.Round(position.y)}]";

    /// <summary>The position of the map's routes in the text. If there are none yet, it is the end of the last member of "mapData".</summary>
    private static (int start, int end, bool isNew) FindRoutes(ReadOnlySpan<byte> text)
    {
        var reader = new Utf8JsonReader(text, options);
        reader.Read();
        if (!EnterMember(ref reader, "mapData", out _)) throw new InvalidDataException("The file has no \"mapData\"");
        var hasRoutes = EnterMember(ref reader, "routes", out var lastEnd);
        if (!hasRoutes) return (lastEnd, lastEnd, true);
        var start = (int)reader.TokenStartIndex;
        reader.Skip();
        return (start, (int)reader.BytesConsumed, false);
    }

    /// <summary>Moves from the beginning of an object to the value of one of its members.</summary>
    /// <param name="lastEnd">The position at which the last skipped member ends.</param>
    private static bool EnterMember(ref Utf8JsonReader reader, string name, out int lastEnd)
    {
        lastEnd = (int)reader.BytesConsumed;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var isFound = reader.ValueTextEquals(name);
            reader.Read();
            if (isFound) return true;
            reader.Skip();
            lastEnd = (int)reader.BytesConsumed;
        }
        return false;
    }
}
