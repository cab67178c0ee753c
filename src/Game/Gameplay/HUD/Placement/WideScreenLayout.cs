using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// On a very wide screen, moves the panels of a battle to the middle. Players who look at the map wouldn't see them in the corners.
/// </summary>
internal static class WideScreenLayout
{
    /// <summary>The aspect ratio of a usual screen, and the aspect ratio from which the panels leave the corners.</summary>
    private const float OneScreen = 16f / 9, TooWide = 2.6f;

    /// <summary>How far the panels move away from both sides of the screen.</summary>
    public static float Beside
    {
        get
        {
            var screen = WindowSystem.screen;
            return screen.width < TooWide * screen.height ? 0 : (screen.width - OneScreen * screen.height) / 2;
        }
    }
}
