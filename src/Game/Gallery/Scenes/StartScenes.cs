using Stage.Windows;
using VL2.Starter;

namespace VL2.Gallery.Scenes;

internal static class StartScenes
{
    /// <summary>As it looks when loading takes its time.</summary>
    [GalleryScene("screens/splash")]
    public static void Load() => WindowSystem.Show<SplashScreen>(screen => screen.patience = 0)!.Tell("Managers|NetworkManager", 0.6f);
}
