using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// On a very wide screen the panels of a battle are moved to the middle: in the corners the player wouldn't see them while looking at the land.
/// </summary>
internal static class WideScreen
{
    /// <summary>The aspect ratio of a usual screen, and the one from which on the panels leave the corners.</summary>
    private const float OneScreen = 16f / 9, TooWide = 2.6f;

    /// <summary>The distance between the panels and both sides of the screen.</summary>
    public static float Beside
    {
        get
        {
            var screen = WindowSystem.screen;
            return screen.width < TooWide * screen.height ? 0 : (screen.width - OneScreen * screen.height) / 2;
        }
    }
}
