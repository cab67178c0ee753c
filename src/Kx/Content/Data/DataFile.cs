using System.Text;
using System.Text.Json;

namespace KX.Content.Data;

/// <summary>Reads JSON with comments and trailing commas.</summary>
public static class DataFile
{
    public static readonly JsonReaderOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Throws a <see cref="JsonException"/> with the line number if the text isn't JSON in UTF-8.</summary>
    /// <param name="file">The name under which errors are reported.</param>
    public static DataNode Parse(ReadOnlySpan<byte> text, string file)
    {
        text = SkipMark(text);
        var reader = new Utf8JsonReader(text, options);
        var lines = new LineCounter(text);
        try
        {
            reader.Read();
            var root = ReadValue(ref reader, ref lines, file);
            reader.Read(); // throws if anything follows the root value
            return root;
        }
        catch (InvalidOperationException)
        {
            throw new JsonException("The text isn't UTF-8", null, lines.At((int)reader.TokenStartIndex) - 1, null);
        }
    }

    /// <summary>Skips the byte order mark that some editors write.</summary>
    public static ReadOnlySpan<byte> SkipMark(ReadOnlySpan<byte> text) => text.StartsWith("\uFEFF"u8) ? text[3..] : text;

    private static DataNode ReadValue(ref Utf8JsonReader reader, ref LineCounter lines, string file)
    {
        var line = lines.At((int)reader.TokenStartIndex);
        return reader.TokenType switch
        {
            JsonTokenType.StartObject => ReadObject(ref reader, ref lines, file, line),
            JsonTokenType.StartArray => ReadList(ref reader, ref lines, file, line),
            JsonTokenType.String => new DataNode(DataNode.Kind.Text, reader.GetString()!, file, line),
            JsonTokenType.Number => new DataNode(DataNode.Kind.Number, Encoding.UTF8.GetString(reader.ValueSpan), file, line),
            JsonTokenType.Null => new DataNode(DataNode.Kind.Null, "null", file, line),
            _ => new DataNode(DataNode.Kind.Switch, reader.GetBoolean() ? "true" : "false", file, line),
        };
    }

    private static DataNode ReadObject(ref Utf8JsonReader reader, ref LineCounter lines, string file, int line)
    {
        var node = new DataNode(DataNode.Kind.Object, "", file, line);
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString()!;
            reader.Read();
            node.members.Add((name, ReadValue(ref reader, ref lines, file)));
        }
        return node;
    }

    private static DataNode ReadList(ref Utf8JsonReader reader, ref LineCounter lines, string file, int line)
    {
        var node = new DataNode(DataNode.Kind.List, "", file, line);
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) node.items.Add(ReadValue(ref reader, ref lines, file));
        return node;
    }

    /// <summary>Converts offsets in the text to line numbers. Offsets must not decrease, so that the text is read only once.</summary>
    private ref struct LineCounter(ReadOnlySpan<byte> text)
    {
        private readonly ReadOnlySpan<byte> text = text;
        private int counted;
        private int line = 1;

        public int At(int place)
        {
            line += text[counted..place].Count((byte)'\n');
            counted = place;
            return line;
        }
    }
}
