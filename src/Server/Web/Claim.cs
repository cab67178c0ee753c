using System.Globalization;

namespace Server.Web;

/// <summary>
/// Says that this process keeps the people of a folder, so that no other one does. The system takes it back when the process ends, in
/// whatever way.
/// </summary>
internal sealed class Claim : IDisposable
{
    private readonly FileStream file;
    private readonly string portFile;

    private Claim(string folder, FileStream file)
    {
        (this.file, portFile) = (file, PortFileIn(folder));
        File.Delete(portFile);
    }

    /// <summary>Null if another process has it.</summary>
    public static Claim? TryTake(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            var file = Path.Combine(folder, "claim");
            return new Claim(folder, new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException)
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
