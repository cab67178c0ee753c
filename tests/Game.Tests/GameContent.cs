using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using VL2.Database.Managers;

namespace Game.Tests;

/// <summary>What players find in the game, for tests that use it as they do.</summary>
internal static class GameContent
{
    /// <summary>One for all tests: reading the pictures takes longer than looking at them.</summary>
    private static readonly Pictures pictures = new(ContentFolder.Of("pictures"));

    /// <summary>Texts in the first language and all records, whatever the last test has left.</summary>
    public static Pictures Load()
    {
        Localization.Load(ContentFolder.Of("texts"));
        DatabaseManager.LoadIfNeeded();
        return pictures;
    }
}
