using System.Collections;
using System.Collections.Concurrent;

namespace KX.Content.Data;

/// <summary>
/// Turns objects into pieces of data files as <see cref="ObjectReader"/> reads them: only what differs from the usual values, in the short
/// forms that people write.
/// </summary>
/// <param name="writeOther">Writes what isn't a plain value or object, such as a record that others share. Null leaves it to the writer.</param>
/// <param name="usual">The members that new objects have, by their classes. Writers that write all in the same way can share them.</param>
public sealed class ObjectWriter(Func<object, DataNode?> writeOther, ConcurrentDictionary<Type, (string name, DataNode value)[]>? usual = null)
{
    private readonly ConcurrentDictionary<Type, (string name, DataNode value)[]> usual = usual ?? [];

    /// <param name="expected">The class of its place. An object names its own if that is another.</param>
    public DataNode WriteObject(object value, Type expected)
    {
        var type = value.GetType();
        if (!usual.TryGetValue(type, out var usualMembers)) usual[type] = usualMembers = WriteFields(Activator.CreateInstance(type)!);
        var members = WriteFields(value);
        if (type == expected && FindShortForm(type, members, usualMembers) is { } shortForm) return shortForm;
        var changed = members.Where((member, i) => !member.value.IsLike(usualMembers[i].value));
        return new(type == expected ? changed : changed.Prepend(("class", new(DataNode.Kind.Text, type.Name))));
    }

    private (string name, DataNode value)[] WriteFields(object value)
        => Array.ConvertAll(DataFields.Of(value.GetType()).all, field => (field.Name, Write(field.GetValue(value), field.FieldType)));

    /// <inheritdoc cref="WriteObject"/>
    public DataNode Write(object? value, Type expected)
    {
        if (value == null) return DataNode.nothing;
        if ((writeOther(value) ?? ValueWriters.Write(value)) is { } written) return written;
        return value is IList list ? WriteList(list) : WriteObject(value, Nullable.GetUnderlyingType(expected) ?? expected);
    }

    private DataNode WriteList(IList list)
    {
        var expected = list.GetType().GetElementType() ?? list.GetType().GenericTypeArguments[0];
        return new(list.OfType<object>().Select(item => Write(item, expected)));
    }

    /// <summary>The one value that can stand for the whole object, if there is one.</summary>
    private static DataNode? FindShortForm(Type type, (string name, DataNode value)[] members, (string name, DataNode value)[] usual)
    {
        string[] meant = [.. DataFields.Of(type).shortForm.Select(field => field.Name)];
        var value = Array.Find(members, member => meant.Contains(member.name)).value;
        return value?.kind is not (null or DataNode.Kind.Object or DataNode.Kind.Null)
            && members.Zip(usual).All(pair => pair.First.value.IsLike(meant.Contains(pair.First.name) ? value : pair.Second.value)) ? value : null;
    }
}
