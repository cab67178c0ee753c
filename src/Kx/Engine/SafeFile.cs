namespace KX.Engine;

/// <summary>
/// Writes files so that at any moment, even when the power fails, either the former one or the new one is there as a whole. It waits for the disk,
/// which can take some hundredths of a second. It also reads files that can be anything.
/// </summary>
public static class SafeFile
{
    private const int PartLength = 64 * 1024;

    /// <summary>Writes a whole file. If that isn't possible, such as on a full disk, the former one stays as it is.</summary>
    /// <param name="path">The place of the file, in a folder that is there.</param>
    public static void Write(string path, byte[] content)
    {
        var unfinished = path + ".new";
        try
        {
            File.WriteAllBytes(unfinished, content);
            Move(unfinished, path);
        }
        catch
        {
            File.Delete(unfinished); // it would take the last room of a full disk
            throw;
        }
    }

    /// <summary>Reads a file that can be anything. Its length says nothing: a link can lead to something without any end.</summary>
    /// <exception cref="InvalidDataException">The file has more than <paramref name="mostBytes"/>. Nothing beyond them is read.</exception>
    public static byte[] Read(string path, int mostBytes)
    {
        using var file = BusyFile.Read(() => File.OpenRead(path));
        using var content = new MemoryStream();
        var part = new byte[PartLength];
        while (file.Read(part) is > 0 and var count)
        {
            if (content.Length + count > mostBytes) throw new InvalidDataException($"It has more than {mostBytes} bytes");
            content.Write(part, 0, count);
        }
        return content.ToArray();
    }

    /// <summary>Puts a finished file as safely into the place of another one in the same folder.</summary>
    public static void Move(string from, string to) => BusyFile.Change(() =>
    {
        using var file = File.OpenHandle(from, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        if (!OperatingSystem.IsWindows() && File.Exists(to)) File.SetUnixFileMode(file, File.GetUnixFileMode(to));
        RandomAccess.FlushToDisk(file); // some disks learn its new name long before its content
        File.Move(from, to, overwrite: true);
        RandomAccess.FlushToDisk(file); // now its name, too
    });
}
