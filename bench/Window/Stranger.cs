using KX.Engine;
using VL2.Profiles;

namespace Bench;

/// <summary>Somebody who has never been here, and whom nobody leads. They have a folder of their own, which is gone when they are.</summary>
internal sealed class Stranger : IDisposable
{
    /// <param name="windowSize">See <see cref="WindowSize"/>.</param>
    public Stranger(string windowSize)
    {
        Guidance.isWanted = false;
        DataFolder.Path = Directory.CreateTempSubdirectory("velmora-").FullName;
        WindowSize.Choose(windowSize);
    }

    public void Dispose() => Directory.Delete(DataFolder.Path, recursive: true);
}
