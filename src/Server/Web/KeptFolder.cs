using System.Globalization;

namespace Server.Web;

/// <summary>A folder whose people this process keeps, and so no other one. The system frees it when the process ends, in whatever way.</summary>
internal sealed class KeptFolder : IDisposable
{
    private readonly FileStream file;
    private readonly string portFile;

    private KeptFolder(string folder, FileStream file)
    {
        (this.file, portFile) = (file, PortFileIn(folder));
        File.Delete(portFile);
    }

    /// <summary>Null if another process has it.</summary>
    public static KeptFolder? TryTake(string folder)
    {
        Directory.CreateDirectory(folder);
        var claim = Path.Combine(folder, "claim");
        try
        {
            return new KeptFolder(folder, new FileStream(claim, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException) when (File.Exists(claim)) // otherwise the disk is full
        {
            return null;
        }
    }

    /// <summary>Where the server listens that has the folder, if it does already.</summary>
    public static int? FindPort(string folder)
    {
        try
        {
            return int.TryParse(File.ReadAllText(PortFileIn(folder)), CultureInfo.InvariantCulture, out var port) ? port : null;
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Tell(int port) => File.WriteAllText(portFile, port.ToString(CultureInfo.InvariantCulture));

    public void Dispose() => file.Dispose();

    private static string PortFileIn(string folder) => Path.Combine(folder, "port");
}
