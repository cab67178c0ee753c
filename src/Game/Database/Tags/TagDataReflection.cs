using System.Reflection;
using KX.Content;

namespace VL2.Database;

/// <summary>Reads the members that carry a <see cref="TagBindAttribute"/>. Each class is searched for them once.</summary>
public static class TagDataReflection
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<Type, Dictionary<string, Func<object, TagData>>> membersCache = [];

    public static bool Resolve(object obj, string tag, out TagData data)
    {
        var members = GetMembers(obj.GetType());
        data = members.TryGetValue(tag, out var read) ? read(obj) : default;
        return read != null;
    }

    private static Dictionary<string, Func<object, TagData>> GetMembers(Type type)
    {
        if (membersCache.TryGetValue(type, out var members)) return members;
        membersCache[type] = members = [];
        foreach (var field in type.GetFields(Own)) Add(field, field.GetValue);
        foreach (var property in type.GetProperties(Own)) Add(property, property.GetValue);
        return members;

        void Add(MemberInfo member, Func<object, object?> getValue)
        {
            if (member.GetCustomAttribute<TagBindAttribute>() is { } bind)
                members.TryAdd($"{type.Name}_{member.Name}", obj => Fill(bind.type, getValue(obj)) with { tag = member.Name });
        }
    }

    private static TagData Fill(TagData.Type type, object? value) => type switch
    {
        TagData.Type.Image => new() { type = type, image = (PictureId)value! },
        TagData.Type.Text => new() { type = type, key = (LocalizationKey)value! },
        TagData.Type.Value => new() { type = type, value = Convert.ToInt64(value) },
        _ => new() { type = type, text = (string?)value },
    };
}
