using KX.Engine;
using Stage.Drawing;
using VL2.Database.Managers;

namespace Game.Tests;

/// <summary>What players find in the game, for tests that use it as they do.</summary>
internal static class GameContent
{
    /// <summary>The pictures for all tests: reading them takes longer than looking at them.</summary>
    public static readonly Pictures pictures = new(ContentFolder.Of("pictures"));

    /// <summary>Reads the records of the game, which most tests need, but not all.</summary>
    public static Pictures Load()
    {
        DatabaseManager.LoadIfNeeded();
        return pictures;
    }
}
