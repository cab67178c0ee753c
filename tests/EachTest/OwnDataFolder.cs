using System.Runtime.CompilerServices;
using KX.Engine;

namespace Game.Tests;

internal static class OwnDataFolder
{
    /// <summary>Saves the tests' data in a temporary folder, so that the player's own data stays untouched.</summary>
    [ModuleInitializer]
    internal static void Use() => DataFolder.UseTemporary();
}
