using System.Text.Encodings.Web;
using System.Text.Json;
using Kind = KX.Content.Data.DataNode.Kind;

namespace KX.Content.Data;

/// <summary>
/// Formats data as people would: short values on one line, and long values with a line for each part. A list of plain values or of points always
/// stays on one line.
/// </summary>
public static class DataFormatter
{
    private const int LineLength = 180;
    private const string Indent = "  ";

    /// <summary>Returns the text of a whole file, with blank lines around large objects.</summary>
    public static string Write(DataNode root)
    {
        var text = "{\n";
        for (var i = 0; i < root.members.Count; i++)
        {
            if (i > 0) text += IsLarge(root.members[i - 1].value) || IsLarge(root.members[i].value) ? ",\n\n" : ",\n";
            text += Indent + WriteMember(root.members[i], Indent);
        }
        return text + "\n}\n";

        static bool IsLarge(DataNode part) => part.kind == Kind.Object && GetLength(part) > LineLength;
    }

    private static string WriteMember((string name, DataNode value) member, string margin)
    {
        var name = $"{Quote(member.name)}: ";
        return name + Write(member.value, margin, name.Length);
    }

    /// <param name="margin">The indentation of the line where the node begins.</param>
    /// <param name="column">The number of characters between the margin and the node.</param>
    private static string Write(DataNode node, string margin, int column = 0)
    {
        if (IsRow(node) || margin.Length + column + GetLength(node) <= LineLength) return WriteLine(node);
        var inner = margin + Indent;
        if (node.kind == Kind.Object)
            return $"{{\n{inner}{string.Join($",\n{inner}", node.members.Select(member => WriteMember(member, inner)))}\n{margin}}}";
        return node.items is [var only]
            ? $"[{Write(only, margin, column + 1)}]"
            : $"[\n{inner}{string.Join($",\n{inner}", node.items.Select(item => Write(item, inner)))}\n{margin}]";
    }

    /// <summary>Writes the whole node in one line.</summary>
    public static string WriteLine(DataNode node) => node.kind switch
    {
        Kind.Object when node.members.Count == 0 => "{}",
        Kind.Object => $"{{ {string.Join(", ", node.members.Select(member => $"{Quote(member.name)}: {WriteLine(member.value)}"))} }}",
        Kind.List => $"[{string.Join(", ", node.items.Select(WriteLine))}]",
        Kind.Text => Quote(node.text),
        _ => node.text,
    };

    private static string Quote(string text) => $"\"{JsonEncodedText.Encode(text, JavaScriptEncoder.UnsafeRelaxedJsonEscaping)}\"";

    private static int GetLength(DataNode node) => WriteLine(Shorten(node)).Length;

    /// <summary>
    /// Shortens a node before its length is measured. Only the first point of a path or an area counts, so that the number of points doesn't affect
    /// the layout. A list of several paths counts completely.
    /// </summary>
    private static DataNode Shorten(DataNode node) => node.kind switch
    {
        Kind.Object => new(node.members.Select(member => (member.name, Shorten(member.value)))),
        Kind.List when IsRow(node) && node.items is [{ kind: Kind.List }, ..] => new(node.items.Take(1)),
        Kind.List when node.items is [var only] => new([Shorten(only)]),
        _ => node,
    };

    /// <summary>Whether the node is a list of plain values or of points.</summary>
    private static bool IsRow(DataNode node)
        => node.kind == Kind.List
        && node.items.TrueForAll(item => item.kind != Kind.Object && !item.items.Exists(part => part.kind is Kind.List or Kind.Object));
}
