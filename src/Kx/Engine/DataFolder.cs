namespace KX.Engine;

/// <summary>The application's own folder for whatever it saves.</summary>
public static class DataFolder
{
    private static string path = System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        AppDomain.CurrentDomain.FriendlyName);

    /// <summary>An absolute path. The folder is there, unless the system doesn't allow it: whoever writes to it will notice.</summary>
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
}
