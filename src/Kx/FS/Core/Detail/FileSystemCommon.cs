using KX.Engine;

namespace KX.FS.Core.Detail;

/// <summary>For systems where the program has a writable folder of its own.</summary>
public sealed class FileSystemCommon : FileSystem
{
    public override bool IsCacheSupported() => true;
    public override string GetCachePath() => DataFolder.Path;
}
