using System.Globalization;
using KX.Engine;

namespace Server.Web;

/// <summary>The folder where a server stores its data. While this process has claimed it, no other process can use it.</summary>
internal sealed class KeptFolder : IDisposable
{
    private readonly FolderClaim claim;
    private readonly string portFile;

    private KeptFolder(string folder, FolderClaim claim) => (this.claim, portFile) = (claim, PortFileIn(folder));

    /// <summary>Claims a folder. Null if another process uses it.</summary>
    public static KeptFolder? TryTake(string folder)
    {
        if (FolderClaim.TryTake(folder) is not { } claim) return null;
        try
        {
            BusyFile.Delete(PortFileIn(folder));
            return new KeptFolder(folder, claim);
        }
        catch
        {
            claim.Dispose(); // or the next try in this process couldn't claim the folder
            throw;
        }
    }

    /// <summary>The port that was last stored in the folder. Null if there is none, or if it can't be read.</summary>
    public static int? FindPort(string folder)
    {
        try
        {
            var text = BusyFile.Read(() => File.ReadAllText(PortFileIn(folder)));
            return ushort.TryParse(text, CultureInfo.InvariantCulture, out var port) ? port : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Stores the port, so that other copies of the game find the server.</summary>
    public void Tell(int port)
    {
        try
        {
            BusyFile.Change(() => File.WriteAllText(portFile, port.ToString(CultureInfo.InvariantCulture)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Other copies of the game won't find the server: {error.Message}");
        }
    }

    public void Dispose() => claim.Dispose();

    private static string PortFileIn(string folder) => Path.Combine(folder, "port");
}
