using System.Globalization;
using KX.Engine;

namespace Server.Web;

/// <summary>The folder where a server stores its data. While this process has claimed it, no other process can use it.</summary>
internal sealed class ServerFolder : IDisposable
{
    private readonly FolderLock folderLock;
    private readonly string portFile;

    private ServerFolder(string folder, FolderLock folderLock) => (this.folderLock, portFile) = (folderLock, PortFileIn(folder));

    /// <summary>Claims a folder. Null if another process uses it.</summary>
    public static ServerFolder? TryTake(string folder)
    {
        if (FolderLock.TryAcquire(folder) is not { } folderLock) return null;
        try
        {
            FileRetry.Delete(PortFileIn(folder));
            return new ServerFolder(folder, folderLock);
        }
        catch
        {
            folderLock.Dispose(); // or the next try in this process couldn't claim the folder
            throw;
        }
    }

    /// <summary>The port that was last stored in the folder. Null if there is none, or if it can't be read.</summary>
    public static int? FindPort(string folder)
    {
        try
        {
            var text = FileRetry.Read(() => File.ReadAllText(PortFileIn(folder)));
            return ushort.TryParse(text, CultureInfo.InvariantCulture, out var port) ? port : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Stores the port, so that other copies of the game find the server.</summary>
    public void StorePort(int port)
    {
        try
        {
            FileRetry.Change(() => File.WriteAllText(portFile, port.ToString(CultureInfo.InvariantCulture)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Other copies of the game won't find the server: {error.Message}");
        }
    }

    public void Dispose() => folderLock.Dispose();

    private static string PortFileIn(string folder) => Path.Combine(folder, "port");
}
