/*
 * Shows the splash screen at progress 0.6, with both delays set to zero beforehand so that nothing
 * has to be waited for.
 */
using Stage.Windows;
using VL2.Starter;

namespace VL2.Gallery.Scenes;

internal static class StartScenes
{
    /// <summary>The loading screen with a slow server.</summary>
    [GalleryScene("screens/splash")]
    public static void Load()
        => WindowSystem.Show<SplashScreen>(screen => screen.progressDelay = screen.returnButtonDelay = 0)!.ShowProgress("Managers|NetworkManager", 0.6f);
}
