using System.Collections;
using System.Reflection;
using KX.Content.Data;
using VL2.Database;

namespace VL2.MapEditor.Record;

/// <summary>A node in the tree of a record: a field, or an item of a list.</summary>
public sealed class RecordNode
{
    private readonly RecordNode? parent;
    private readonly Action<object?> put;

    private RecordNode(RecordNode? parent, string name, Type type, object? value, Action<object?> put)
    {
        this.parent = parent;
        this.name = name;
        this.type = Nullable.GetUnderlyingType(type) ?? type;
        this.value = value;
        this.put = put;
    }

    public string name { get; }

    /// <summary>The declared type. The value can be of a derived class.</summary>
    public Type type { get; }

    public object? value { get; private set; }

    /// <summary>The field; null for items of lists and for the map's data.</summary>
    public FieldInfo? member { get; private init; }

    /// <summary>The path of the node, such as "mapData.points.list.3.startLevel".</summary>
    public string path => parent == null ? name : $"{parent.path}.{name}";

    public int depth => parent == null ? 0 : parent.depth + 1;

    public bool isItem => parent?.value is IList;

    public bool isNullable => member != null && new NullabilityInfoContext().Create(member).WriteState == NullabilityState.Nullable;

    /// <summary>Whether the value has nodes of its own. Other values are shown in one line.</summary>
    public bool isGroup => value switch
    {
        null => false,
        DataAsset record => !RecordWriter.HasFile(record),
        IList => HasParts(itemType),
        _ => HasParts(value.GetType()),
    };

    /// <summary>The type of the items if the value is a list.</summary>
    public Type itemType => type.IsArray ? type.GetElementType()! : type.GenericTypeArguments[0];

    /// <summary>Whether the field has its default value.</summary>
    public bool isDefault => member != null && !isGroup
        && FieldChoice.Write(value, type) == FieldChoice.Write(member.GetValue(Activator.CreateInstance(member.ReflectedType!)), type);

    /// <summary>Returns the fields of a map's record except its ids. The map's data comes first.</summary>
    public static IEnumerable<RecordNode> GetAll(MapHeader header, MapData map) => GetFields(header, null)
        .Where(node => node.name != nameof(header.mapData) && !RecordFiles.idFields.Contains(node.name)).OrderBy(node => !node.isGroup)
        .Prepend(new(null, nameof(header.mapData), typeof(MapData), map, _ => { }));

    public IEnumerable<RecordNode> GetParts()
    {
        if (!isGroup) return [];
        if (value is not IList list) return GetFields(value!, this);
        return Enumerable.Range(0, list.Count).Select(i => new RecordNode(this, $"{i}", itemType, list[i], item => list[i] = item));
    }

    /// <summary>Sets the value. If the parent is a struct, the parent is written back as well.</summary>
    public void Set(object? value)
    {
        put(this.value = value);
        if (parent is { value: ValueType holder }) parent.Set(holder);
    }

    public void AddItem(object item) => SetItems([.. ((IList)value!).Cast<object>(), item]);

    /// <summary>Removes this item from its list.</summary>
    public void Remove() => parent!.SetItems([.. parent.GetParts().Where(item => item.name != name).Select(item => item.value!)]);

    private static IEnumerable<RecordNode> GetFields(object holder, RecordNode? parent) => DataFields.Of(holder.GetType()).all.Select(field =>
        new RecordNode(parent, field.Name, field.FieldType, field.GetValue(holder), value => field.SetValue(holder, value)) { member = field });

    private void SetItems(object[] items)
    {
        var array = Array.CreateInstance(itemType, items.Length);
        items.CopyTo(array, 0);
        Set(type.IsArray ? array : Activator.CreateInstance(type, array));
    }

    private static bool HasParts(Type type)
        => !type.IsEnum && type.Namespace?.StartsWith("VL2", StringComparison.Ordinal) == true && !type.IsDefined(typeof(ShortFormAttribute));
}
