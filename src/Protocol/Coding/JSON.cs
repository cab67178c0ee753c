namespace VL2.ServerApi;

/// <summary>Writes and reads all records that travel between the game and its servers.</summary>
public static class JSON
{
    /// <summary>As compact text.</summary>
    public static string Serialize<T>(T source) => throw new NotImplementedException();

    /// <summary>Null if the text isn't readable, or says nothing.</summary>
    public static T? Deserialize<T>(string? data) => (T?)Deserialize(data, typeof(T));

    public static object? Deserialize(string? data, Type type) => throw new NotImplementedException();
}
