using System.Runtime.CompilerServices;
using KX.Engine;

namespace Game.Tests;

internal static class OwnDataFolder
{
    /// <summary>What the tests save is not the player's.</summary>
    [ModuleInitializer]
    internal static void Use() => DataFolder.UseTemporary();
}
