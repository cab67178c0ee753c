namespace KX.Engine;

/// <summary>The application's own folder for whatever it saves.</summary>
public static class DataFolder
{
    private static string path = System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        AppDomain.CurrentDomain.FriendlyName);

    /// <summary>An absolute path. The folder is created when it is first asked for.</summary>
    public static string Path
    {
        get => Directory.CreateDirectory(path).FullName;
        set => path = value;
    }
}
