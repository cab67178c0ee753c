using System.Globalization;
using KX.Engine;

namespace Server.Web;

/// <summary>A folder with people that this process uses, so that no other one can.</summary>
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
            claim.Dispose(); // or this process couldn't take it at its next try
            throw;
        }
    }

    /// <summary>The port of the server that uses the folder, if it is listening already.</summary>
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

    /// <summary>
    /// Stores the port, so that other copies of the game find the server. On a full disk they don't, but it still serves its own game.
    /// </summary>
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
