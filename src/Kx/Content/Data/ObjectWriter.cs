using System.Collections;
using System.Collections.Concurrent;

namespace KX.Content.Data;

/// <summary>
/// Writes objects in the form that <see cref="ObjectReader"/> reads: only members that differ from their defaults, and short forms where possible.
/// </summary>
/// <param name="writeOther">Writes special values, such as references to shared records. Returns null to leave the value to the writer.</param>
/// <param name="usual">
/// A cache of the default values of each class. Writers can share it if their <paramref name="writeOther"/> does the same.
/// </param>
public sealed class ObjectWriter(Func<object, DataNode?> writeOther, ConcurrentDictionary<Type, (string name, DataNode value)[]>? usual = null)
{
    private readonly ConcurrentDictionary<Type, (string name, DataNode value)[]> usual = usual ?? [];

    /// <param name="expected">The declared type. An object of another class gets a "class" member.</param>
    public DataNode WriteObject(object value, Type expected)
    {
        var type = value.GetType();
        if (!usual.TryGetValue(type, out var usualMembers)) usual[type] = usualMembers = WriteFields(Activator.CreateInstance(type)!);
        var members = WriteFields(value);
        if (type == expected && FindShortForm(type, members, usualMembers) is { } shortForm) return shortForm;
        var changed = members.Where((member, i) => !member.value.DeepEquals(usualMembers[i].value));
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

    /// <summary>The single value that can replace the whole object (see <see cref="ShortFormAttribute"/>); null if there is none.</summary>
    private static DataNode? FindShortForm(Type type, (string name, DataNode value)[] members, (string name, DataNode value)[] usual)
    {
        string[] meant = [.. DataFields.Of(type).shortForm.Select(field => field.Name)];
        var value = Array.Find(members, member => meant.Contains(member.name)).value;
        return value?.kind is not (null or DataNode.Kind.Object or DataNode.Kind.Null)
            && members.Zip(usual).All(pair => pair.First.value.DeepEquals(meant.Contains(pair.First.name) ? value : pair.Second.value))
                ? value : null;
    }
}
