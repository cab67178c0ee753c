/*
 * Checks that AtomicFile replaces a file completely or leaves it as it was, keeps its permissions,
 * and limits how much it reads. Each test works in its own temporary folder. Device files of Linux
 * stand for a full disk and an endless file.
 */
using KX.Engine;

namespace KX.Tests.Engine;

public sealed class AtomicFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private string file => Path.Combine(folder, "map");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void OldFileIsKeptIfDiskIsFull()
    {
        if (!OperatingSystem.IsLinux()) return; // only Linux has a disk that is always full
        AtomicFile.Write(file, [1, 2]);
        // New content goes to this name first, so the link sends it to a device where writing
        // fails for lack of space.
        File.CreateSymbolicLink(file + ".new", "/dev/full");
        Assert.ThrowsAny<IOException>(() => AtomicFile.Write(file, [3]));
        Assert.Equal([1, 2], File.ReadAllBytes(file));
        // This succeeds only if the link no longer gets in the way after the failure.
        AtomicFile.Write(file, [3]);
        Assert.Equal([3], File.ReadAllBytes(file));
        Assert.Equal([file], Directory.GetFiles(folder));
    }

    [Fact]
    public void WritingKeepsFilePermissions()
    {
        if (OperatingSystem.IsWindows()) return; // there, the folder decides who may read its files
        AtomicFile.Write(file, [1]);
        File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        AtomicFile.Write(file, [2]);
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public void FileAboveMaximumLengthIsRejected()
    {
        File.WriteAllBytes(file, new byte[100_000]);
        Assert.Equal(100_000, AtomicFile.Read(file, 100_000).Length);
        Assert.Throws<InvalidDataException>(() => AtomicFile.Read(file, 99_999));
        if (!OperatingSystem.IsLinux()) return; // only Linux has such a file
        // This device reports no useful length and never ends, so Read has to stop by the number
        // of bytes it has received.
        File.CreateSymbolicLink(file + ".png", "/dev/zero");
        Assert.Throws<InvalidDataException>(() => AtomicFile.Read(file + ".png", 100_000));
    }
}
