using KX.Engine;
using VL2.Profiles;

namespace Bench;

/// <summary>A new player without tutorials. Their data is in a temporary folder, which is deleted at the end.</summary>
internal sealed class TemporaryPlayer : IDisposable
{
    /// <param name="windowSize">See <see cref="WindowSize"/>.</param>
    public TemporaryPlayer(string windowSize)
    {
        Onboarding.isWanted = false;
        DataFolder.Path = Directory.CreateTempSubdirectory("velmora-").FullName;
        WindowSize.Choose(windowSize);
    }

    public void Dispose() => Directory.Delete(DataFolder.Path, recursive: true);
}
