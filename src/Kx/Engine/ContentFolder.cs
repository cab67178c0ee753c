namespace KX.Engine;

/// <summary>
/// The folder "content" with all pictures, texts, sounds and records. It lies beside the program, or in a parent folder while the program runs from
/// its build folder.
/// </summary>
public static class ContentFolder
{
    private static string? path;

    /// <summary>An absolute path.</summary>
    public static string Path
    {
        get => path ??= Find();
        set => path = value;
    }

    public static string Of(string name) => System.IO.Path.Combine(Path, name);

    /// <summary>Returns the path of a folder with the player's own content, such as "data/maps" for their maps. The folder may not exist.</summary>
    public static string OfPlayer(string name) => System.IO.Path.Combine(DataFolder.Path, "content", name);

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var content = System.IO.Path.Combine(folder.FullName, "content");
            if (Directory.Exists(System.IO.Path.Combine(content, "texts"))) return content; // Windows also finds code folders named "Content"
        }
        throw new DirectoryNotFoundException($"There is no folder \"content\" in {AppContext.BaseDirectory} or around it");
    }
}
