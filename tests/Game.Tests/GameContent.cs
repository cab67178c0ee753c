using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Rewards;

namespace Game.Tests;

/// <summary>What players find in the game, for tests that use it as they do.</summary>
internal static class GameContent
{
    /// <summary>The pictures for all tests: reading them takes longer than looking at them.</summary>
    public static readonly Pictures pictures = new(ContentFolder.Of("pictures"));

    /// <summary>Loads texts in the first language and all records, whatever the last test has left.</summary>
    public static Pictures Load()
    {
        LoadTexts();
        DatabaseManager.LoadIfNeeded();
        return pictures;
    }

    /// <summary>
    /// Loads only texts, for tests that need no records. Windows hear of a new language, so those that the last test has left open go first: the
    /// records and managers that they ask may be gone by now. Guests of the last test leave with them, and nobody waits for its rewards.
    /// </summary>
    public static void LoadTexts()
    {
        foreach (var window in WindowSystem.root.Children.ToArray()) window.DestroyNow();
        Counters.instance.Destroy();
        foreach (var guest in Sofa.guests.ToArray()) Sofa.Leave(guest);
        Localization.Load(ContentFolder.Of("texts"));
    }
}
