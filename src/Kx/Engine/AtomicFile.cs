namespace KX.Engine;

/// <summary>
/// Writes files atomically: even after a power failure, a file has either its whole old content or its whole new content. Each write waits for the
/// disk, which can take some hundredths of a second. Also reads untrusted files.
/// </summary>
public static class AtomicFile
{
    private const int PartLength = 64 * 1024;

    /// <summary>Writes a whole file. If that fails, such as on a full disk, the old file stays unchanged.</summary>
    /// <param name="path">The folder must exist.</param>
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
            File.Delete(unfinished); // it would take the last space on a full disk
            throw;
        }
    }

    /// <summary>Reads an untrusted file. Its length can't be trusted either: a link can lead to an endless device.</summary>
    /// <exception cref="InvalidDataException">The file has more than <paramref name="maxBytes"/> bytes.</exception>
    public static byte[] Read(string path, int maxBytes)
    {
        using var file = FileRetry.Read(() => File.OpenRead(path));
        using var content = new MemoryStream();
        var part = new byte[PartLength];
        while (file.Read(part) is > 0 and var count)
        {
            if (content.Length + count > maxBytes) throw new InvalidDataException($"It has more than {maxBytes} bytes");
            content.Write(part, 0, count);
        }
        return content.ToArray();
    }

    /// <summary>Replaces a file atomically with a finished one from the same folder.</summary>
    public static void Move(string from, string to) => FileRetry.Change(() =>
    {
        using var file = File.OpenHandle(from, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        if (!OperatingSystem.IsWindows() && File.Exists(to)) File.SetUnixFileMode(file, File.GetUnixFileMode(to));
        RandomAccess.FlushToDisk(file); // the content must reach the disk before the new name
        File.Move(from, to, overwrite: true);
        RandomAccess.FlushToDisk(file); // now the new name, too
    });
}
