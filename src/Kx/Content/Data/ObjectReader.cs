using System.Collections;
using System.Reflection;

namespace KX.Content.Data;

/// <summary>Creates objects from data files. Errors are reported, and the rest is still read.</summary>
public sealed class ObjectReader(IReadContext context)
{
    /// <summary>Members that say how to read an object, instead of setting a field.</summary>
    private static readonly string[] directions = ["class", "like"];

    /// <summary>Sets the fields of an object to the values in a file. Fields that the file doesn't contain keep their values.</summary>
    /// <param name="path">The path of the object, such as "heroes/marshal.skin".</param>
    public void Fill(object target, DataNode node, string path)
    {
        var fields = DataFields.Of(target.GetType());
        foreach (var (name, value) in node.members)
        {
            if (node[name] != value) context.Report(new(value, $"\"{name}\" stands here twice"));
            else if (fields.Find(name) == null && (directions.Contains(name) || context.TryFill(target, name, value, path))) continue;
            else if (fields.Find(name) is not { } field)
                context.Report(new(value, $"{target.GetType().Name} has no field \"{name}\". It has {string.Join(", ", fields.GetLike(name))}"));
            else if (value.kind == DataNode.Kind.Null) Empty(target, field);
            else if (Read(value, field.FieldType, $"{path}.{name}") is { } read) field.SetValue(target, read);
        }
    }

    /// <summary>Applies a null in a file. A list or another reference that must not be null keeps its value, and a number becomes 0.</summary>
    private static void Empty(object target, FieldInfo field)
    {
        if (field.FieldType.IsValueType || new NullabilityInfoContext().Create(field).WriteState != NullabilityState.NotNull)
            field.SetValue(target, null);
    }

    /// <summary>Returns null if the node can't be read as this type.</summary>
    public object? Read(DataNode node, Type type, string path)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (!context.TryRead(node, type, path, out var value)) value = ReadPlain(node, type, path);
        if (value != null) context.OnRead(value, node);
        return value;
    }

    /// <summary>Creates an object of this type, or of a derived class if the node names one.</summary>
    public object? Create(DataNode node, Type type)
    {
        if (node["class"] is { } named)
        {
            if (FindClass(named, type) is not { } found) return null;
            type = found;
        }
        return type.IsAbstract ? Fail(node, $"Which kind of {type.Name}? Name its \"class\"") : Activator.CreateInstance(type);
    }

    /// <summary>Finds a class by its name without a namespace. Two classes with the same name are an error if both fit the expected type.</summary>
    private Type? FindClass(DataNode named, Type kind)
    {
        Type[] found = [.. context.FindClasses(named.text).Where(kind.IsAssignableFrom)];
        if (found.Length == 1) return found[0];
        Fail(named, found.Length == 0
            ? $"There is no class {named} among the kinds of {kind.Name}"
            : $"{named} can mean {string.Join(" or ", found.Select(type => type.FullName))}. One of them needs another name");
        return null;
    }

    private object? ReadPlain(DataNode node, Type type, string path)
    {
        if (ValueReaders.TryGet(type, out var read, out var form)) return read(node) ?? Fail(node, $"{node} stands where {form} belongs");
        if (type.IsEnum) return ReadEnum(node, type);
        if (type.IsArray) return ReadArray(node, type.GetElementType()!, path);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) return ReadList(node, type, path);
        return ReadObject(node, type, path);
    }

    private object? ReadObject(DataNode node, Type type, string path)
    {
        if (node.kind != DataNode.Kind.Object) return ReadShortForm(node, type, path);
        if (Create(node, type) is not { } created) return null;
        Fill(created, node, path);
        return created;
    }

    private object? ReadShortForm(DataNode node, Type type, string path)
    {
        var meant = DataFields.Of(type).shortForm;
        if (meant.Length == 0) return Fail(node, $"{node} stands where an object belongs ({type.Name})");
        var created = Activator.CreateInstance(type)!;
        foreach (var field in meant) field.SetValue(created, Read(node, field.FieldType, path));
        return created;
    }

    /// <summary>Reads an enum value: one name, or several names separated by commas.</summary>
    private object? ReadEnum(DataNode node, Type type)
        => node.kind == DataNode.Kind.Text && node.text.Split(',').All(name => Enum.IsDefined(type, name.Trim()))
            ? Enum.Parse(type, node.text)
            : Fail(node, $"{node} is none of {string.Join(", ", Enum.GetNames(type))}");

    private Array? ReadArray(DataNode node, Type element, string path)
    {
        var values = ReadItems(node, element, path);
        if (values == null) return null;
        var array = Array.CreateInstance(element, values.Count);
        for (var i = 0; i < values.Count; i++) array.SetValue(values[i], i);
        return array;
    }

    private IList? ReadList(DataNode node, Type type, string path)
    {
        var values = ReadItems(node, type.GenericTypeArguments[0], path);
        if (values == null) return null;
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (var value in values) list.Add(value);
        return list;
    }

    /// <summary>Reads a list, and leaves out what can't be read.</summary>
    private List<object>? ReadItems(DataNode node, Type element, string path)
    {
        if (node.kind == DataNode.Kind.List) return [.. node.items.Select((item, i) => Read(item, element, $"{path}[{i}]")).OfType<object>()];
        Fail(node, $"{node} stands where a list belongs");
        return null;
    }

    private object? Fail(DataNode at, string message)
    {
        context.Report(new(at, message));
        return null;
    }
}
