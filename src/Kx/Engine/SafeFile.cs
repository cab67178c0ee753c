namespace KX.Engine;

/// <summary>
/// Replaces a file so that at any moment, even when the power fails, the former one or the new one is there, and whole. It waits for the disk, which
/// can take some hundredths of a second.
/// </summary>
public static class SafeFile
{
    /// <summary>If that isn't possible, such as on a full disk, the former file stays as it is.</summary>
    /// <param name="path">In a folder that is there.</param>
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

    /// <summary>The same for a file that somebody else has written aside, in the same folder.</summary>
    public static void Move(string from, string to)
    {
        using var file = File.OpenHandle(from, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        if (!OperatingSystem.IsWindows() && File.Exists(to)) File.SetUnixFileMode(file, File.GetUnixFileMode(to));
        RandomAccess.FlushToDisk(file); // some disks learn its new name long before its content
        File.Move(from, to, overwrite: true);
        RandomAccess.FlushToDisk(file); // now its name, too
    }
}
