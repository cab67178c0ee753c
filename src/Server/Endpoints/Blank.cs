namespace Server.Endpoints;

/// <summary>Records that say nothing. Their lists are there, but empty, so that nobody who reads them has to ask.</summary>
internal static class Blank
{
    public static T Of<T>() where T : new()
    {
        object blank = new T();
        foreach (var field in typeof(T).GetFields())
            if (field.FieldType.IsArray && field.GetValue(blank) == null)
                field.SetValue(blank, Array.CreateInstance(field.FieldType.GetElementType()!, 0));
        return (T)blank;
    }
}
