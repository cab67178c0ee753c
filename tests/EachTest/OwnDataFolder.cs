using System.Runtime.CompilerServices;
using KX.Engine;

namespace Game.Tests;

internal static class OwnDataFolder
{
    /// <summary>What the tests save is not the player's, and gone when they end.</summary>
    [ModuleInitializer]
    internal static void Use()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-").FullName;
        DataFolder.Path = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}
