using System.Collections;
using System.Reflection;

namespace VL2.Database;

/// <summary>Copies parts of a record with everything that belongs to them. Other records to which they refer are shared.</summary>
public static class DeepCopy
{
    private static readonly MethodInfo clone = typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!;

    public static T Of<T>(T original) where T : class => (T)Copy(original);

    private static object Copy(object original)
    {
        var type = original.GetType();
        if (original is DataAsset or string or Delegate || type.IsPrimitive || type.IsEnum) return original;
        var copy = clone.Invoke(original, null)!;
        if (original is IList list)
        {
            if (original is not Array) copy = Activator.CreateInstance(type)!;
            CopyItems(list, (IList)copy);
        }
        else
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
                if (!field.IsInitOnly && field.GetValue(original) is { } value) field.SetValue(copy, Copy(value));
        return copy;
    }

    private static void CopyItems(IList from, IList to)
    {
        for (var i = 0; i < from.Count; i++)
        {
            var item = from[i] == null ? null : Copy(from[i]!);
            if (to.IsFixedSize) to[i] = item;
            else to.Add(item);
        }
    }
}
