using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// On a screen as wide as several the boards of a battle lie together in its middle: in the corners nobody who looks at the land would see them.
/// </summary>
internal static class WideScreen
{
    /// <summary>The width of one usual screen in parts of its height, and that from which the boards don't lie in the corners any more.</summary>
    private const float OneScreen = 16f / 9, TooWide = 2.6f;

    /// <summary>How far the boards stay from both sides of the screen.</summary>
    public static float Beside
    {
        get
        {
            var screen = WindowSystem.screen;
            return screen.width < TooWide * screen.height ? 0 : (screen.width - OneScreen * screen.height) / 2;
        }
    }
}
