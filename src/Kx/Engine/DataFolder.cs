namespace KX.Engine;

/// <summary>The folder for the application's own data, such as settings and logs.</summary>
public static class DataFolder
{
    private static string path = System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        AppDomain.CurrentDomain.FriendlyName);

    /// <summary>An absolute path. The folder exists, unless it can't be created.</summary>
    public static string Path
    {
        get
        {
            try
            {
                Directory.CreateDirectory(path);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
            return System.IO.Path.GetFullPath(path);
        }
        set => path = value;
    }

    /// <summary>Uses a new temporary folder, deleted when the program ends, so that tests and tools neither find nor leave files.</summary>
    public static void UseTemporary()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-").FullName;
        Path = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}
