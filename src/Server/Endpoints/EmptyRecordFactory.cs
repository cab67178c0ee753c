namespace Server.Endpoints;

/// <summary>Creates empty records. Their arrays are empty instead of null, so readers needn't check for null.</summary>
internal static class EmptyRecordFactory
{
    public static T Of<T>() where T : new() => (T)Of(typeof(T));

    public static object Of(Type type)
    {
        var blank = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
            if (field.FieldType.IsArray && field.GetValue(blank) == null)
                field.SetValue(blank, Array.CreateInstance(field.FieldType.GetElementType()!, 0));
        return blank;
    }
}
