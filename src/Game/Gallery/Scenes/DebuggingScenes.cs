/*
 * Lets the gallery open the MoveNextGui window by a scene name.
 */
using Stage.Windows;
using VL2.UI.Debugging;

namespace VL2.Gallery.Scenes;

internal static class DebuggingScenes
{
    [GalleryScene("debugging/steps")]
    public static void ShowSteps() => WindowSystem.Show<MoveNextGui>();
}
