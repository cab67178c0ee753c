using System.Globalization;
using KX.Engine;

namespace Server.Web;

/// <summary>A folder whose people this process keeps, and so no other one.</summary>
internal sealed class KeptFolder : IDisposable
{
    private readonly FolderClaim claim;
    private readonly string portFile;

    private KeptFolder(string folder, FolderClaim claim)
    {
        (this.claim, portFile) = (claim, PortFileIn(folder));
        File.Delete(portFile);
    }

    /// <summary>Takes a folder. Null if another process has it.</summary>
    public static KeptFolder? TryTake(string folder) => FolderClaim.TryTake(folder) is { } claim ? new KeptFolder(folder, claim) : null;

    /// <summary>The port at which the server listens that has the folder, if it does already.</summary>
    public static int? FindPort(string folder)
    {
        try
        {
            return ushort.TryParse(File.ReadAllText(PortFileIn(folder)), CultureInfo.InvariantCulture, out var port) ? port : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Lets other copies of the game find the server. On a full disk they don't, and it serves its own game all the same.</summary>
    public void Tell(int port)
    {
        try
        {
            File.WriteAllText(portFile, port.ToString(CultureInfo.InvariantCulture));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Other copies of the game won't find the server: {error.Message}");
        }
    }

    public void Dispose() => claim.Dispose();

    private static string PortFileIn(string folder) => Path.Combine(folder, "port");
}
