using KX.Engine;

namespace KX;

/// <summary>Files in one folder that other users of the machine can't open, since saves can contain secrets.</summary>
public sealed class DiskFiles(string root) : IFileSystem
{
    public bool Exists(string path) => File.Exists(PathOf(path));

    public byte[] Read(string path) => FileRetry.Read(() => File.ReadAllBytes(PathOf(path)));

    public void Write(string path, byte[] content) => FileRetry.Change(() =>
    {
        using var file = File.Create(MakeRoomFor(path));
        file.Write(content);
        file.Flush(flushToDisk: true);
    });

    public void Move(string from, string to) => FileRetry.Change(() => File.Move(PathOf(from), MakeRoomFor(to), overwrite: true));

    public void Delete(string path)
    {
        if (Exists(path)) FileRetry.Delete(PathOf(path));
    }

    public IEnumerable<string> List(string folder)
        => Directory.Exists(PathOf(folder)) ? Directory.GetFiles(PathOf(folder)).Select(file => $"{folder}/{Path.GetFileName(file)}") : [];

    private string PathOf(string path) => Path.Combine(root, path);

    private string MakeRoomFor(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(root); // the parent folder already keeps other users out
        else Directory.CreateDirectory(root, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var full = PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        return full;
    }
}
