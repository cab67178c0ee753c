using System.Collections.Concurrent;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// Writes the file of a record, as <see cref="RecordLoader"/> reads it. Other records are written by name if they have their own files, or else as
/// parts of this one.
/// </summary>
public sealed class RecordWriter
{
    private static readonly ConcurrentDictionary<Type, (string name, DataNode value)[]> usual = [];

    private readonly HashSet<DataAsset> parts = new(ReferenceEqualityComparer.Instance);
    private readonly ObjectWriter writer;

    private RecordWriter() => writer = new(WriteOther, usual);

    /// <summary>The text of a record's file. Comments in an existing file are lost, since they aren't kept when it is read.</summary>
    public static string Write(DataAsset record)
    {
        var written = new RecordWriter().writer.WriteObject(record, typeof(DataAsset));
        return DataFormatter.Write(new(written.members.OrderBy(member => member.name != "class" && !RecordFiles.idFields.Contains(member.name))));
    }

    /// <summary>Returns a part of a record in one line. Plain texts and names are written without quotes.</summary>
    /// <param name="expected">The declared type of the field.</param>
    public static string WriteValue(object value, Type expected)
        => new RecordWriter().writer.Write(value, expected) is var node && node.kind == DataNode.Kind.Text
            ? node.text : DataFormatter.WriteLine(node);

    private DataNode? WriteOther(object value) => value switch
    {
        Func<MapData?> build => build() is { } map ? writer.WriteObject(map, typeof(MapData)) : DataNode.nothing,
        DataAsset record when HasFile(record) => new(DataNode.Kind.Text, record.name),
        DataAsset part when !parts.Add(part) => DataNode.nothing, // written before at another place, from which OnRead copies it after loading
        _ => null,
    };

    /// <summary>Whether a record has a file of its own. Parts of other records are named after their places, such as "heroes/marshal.skin".</summary>
    public static bool HasFile(DataAsset record) => record.name.Length > 0 && !record.name.Contains('.');
}
