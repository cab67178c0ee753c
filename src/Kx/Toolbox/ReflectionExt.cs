namespace KX;

public static class ReflectionExt
{
    /// <summary>
    /// What a class derives from, nearest first, each type once and neither itself nor object.
    /// An interface, and object itself, has object alone.
    /// </summary>
    public static IEnumerable<Type> GetBaseClassesAndInterfaces(this Type type)
    {
        if (type.BaseType == null) return [typeof(object)];
        if (type.BaseType == typeof(object)) return type.GetInterfaces();
        return type.GetInterfaces().Prepend(type.BaseType).Concat(type.BaseType.GetBaseClassesAndInterfaces()).Distinct();
    }

    public static bool HasBaseType(this Type type, Type checkType) => type.GetBaseClassesAndInterfaces().Contains(checkType);
}
