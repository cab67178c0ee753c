using KX.Engine;
using KX.FS.Core;

namespace Kx.Tests.FS;

public class FileSystemTests
{
    [Fact]
    public void TheServiceIsMadeWhenFirstUsedAndAgainAfterTerm()
    {
        FileSystem.Term();
        FileSystem.Term();
        var first = FileSystem.instance;
        Assert.Same(first, FileSystem.instance);
        FileSystem.Term();
        Assert.NotSame(first, FileSystem.instance);
    }

    [Fact]
    public void TheCacheIsTheDataFolderAndExists()
    {
        var before = DataFolder.Path;
        var folder = Directory.CreateTempSubdirectory();
        DataFolder.Path = Path.Combine(folder.FullName, "new");
        Assert.True(FileSystem.instance.IsCacheSupported());
        Assert.Equal(DataFolder.Path, FileSystem.instance.GetCachePath());
        Assert.True(Directory.Exists(FileSystem.instance.GetCachePath()));
        DataFolder.Path = before;
        folder.Delete(recursive: true);
    }
}
