using KX.Engine;
using Stage.Drawing;
using VL2.Database.Managers;

namespace Game.Tests;

/// <summary>The game's real content, for tests that use the game as players do.</summary>
internal static class GameContent
{
    /// <summary>The pictures, shared by all tests, because reading them takes longer than drawing them.</summary>
    public static readonly Pictures pictures = new(ContentFolder.Of("pictures"));

    /// <summary>Loads the game's records, which most tests need, but not all of them.</summary>
    public static Pictures Load()
    {
        DatabaseManager.LoadIfNeeded();
        return pictures;
    }
}
