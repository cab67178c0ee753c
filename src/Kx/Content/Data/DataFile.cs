using System.Text;
using System.Text.Json;

namespace KX.Content.Data;

/// <summary>Reads JSON with comments and trailing commas.</summary>
public static class DataFile
{
    private static readonly JsonReaderOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Throws <see cref="JsonException"/>, which knows the line, when the text isn't JSON.</summary>
    /// <param name="file">The name under which faults are reported.</param>
    public static DataNode Parse(ReadOnlySpan<byte> text, string file)
    {
        text = SkipMark(text);
        var reader = new Utf8JsonReader(text, options);
        var lines = new LineCounter(text);
        reader.Read();
        var root = ReadValue(ref reader, ref lines, file);
        reader.Read(); // complains about anything behind the end
        return root;
    }

    private static DataNode ReadValue(ref Utf8JsonReader reader, ref LineCounter lines, string file)
    {
        var line = lines.At((int)reader.TokenStartIndex);
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var node = new DataNode(DataNode.Kind.Object, "", file, line);
                while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
                {
                    var name = reader.GetString()!;
                    reader.Read();
                    node.members.Add((name, ReadValue(ref reader, ref lines, file)));
                }
                return node;
            case JsonTokenType.StartArray:
                var list = new DataNode(DataNode.Kind.List, "", file, line);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) list.items.Add(ReadValue(ref reader, ref lines, file));
                return list;
            case JsonTokenType.String:
                return new DataNode(DataNode.Kind.Text, reader.GetString()!, file, line);
            default:
                var kind = reader.TokenType switch
                {
                    JsonTokenType.Number => DataNode.Kind.Number,
                    JsonTokenType.Null => DataNode.Kind.Null,
                    _ => DataNode.Kind.Switch,
                };
                return new DataNode(kind, Encoding.UTF8.GetString(reader.ValueSpan), file, line);
        }
    }

    /// <summary>Some editors write a mark in front of the text.</summary>
    private static ReadOnlySpan<byte> SkipMark(ReadOnlySpan<byte> text) => text.StartsWith("\uFEFF"u8) ? text[3..] : text;

    /// <summary>Turns places in the text into lines. Asked from the beginning to the end, it reads the text once.</summary>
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
