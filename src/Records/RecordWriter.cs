using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// Writes the file of a record, as <see cref="RecordLoader"/> reads it. Records with files of their own are named, and the parts of this one
/// stand in their places.
/// </summary>
public sealed class RecordWriter
{
    private readonly HashSet<DataAsset> parts = new(ReferenceEqualityComparer.Instance);
    private readonly ObjectWriter writer;

    private RecordWriter() => writer = new(WriteOther);

    /// <summary>The text of the file. Its notes for people don't outlast being read.</summary>
    public static string Write(DataAsset record)
    {
        var written = new RecordWriter().writer.WriteObject(record, typeof(DataAsset));
        return DataLayout.Write(new(written.members.OrderBy(member => member.name != "class" && !RecordFiles.ownNumbers.Contains(member.name))));
    }

    private DataNode? WriteOther(object value) => value switch
    {
        Func<MapData?> build => build() is { } map ? writer.WriteObject(map, typeof(MapData)) : DataNode.nothing,
        DataAsset record when HasFile(record) => new(DataNode.Kind.Text, record.name),
        DataAsset part when !parts.Add(part) => DataNode.nothing, // it was taken over from another part, and will be again
        _ => null,
    };

    /// <summary>Parts are named after their places, such as "heroes/marshal.skin".</summary>
    private static bool HasFile(DataAsset record) => record.name.Length > 0 && !record.name.Contains('.');
}
