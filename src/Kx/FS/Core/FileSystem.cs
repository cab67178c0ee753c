using KX.FS.Core.Detail;
using KX.FS.Lib;

namespace KX.FS.Core;

/// <summary>Tells where the program may keep files.</summary>
public abstract class FileSystem : Singleton<FileSystem, FileSystemCommon>
{
    public abstract bool IsCacheSupported();

    /// <summary>An absolute path, if <see cref="IsCacheSupported"/>.</summary>
    public abstract string GetCachePath();

    protected override void Destroy() { }
}
