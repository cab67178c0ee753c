using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gallery;

/// <summary>Navigates in the gallery: from the list to a scene, and between scenes.</summary>
public sealed class SceneBrowser(FrameLoop stage, Pictures pictures)
{
    private Scene? last;

    /// <summary>The node behind all windows of the current scene.</summary>
    public Node? background { get; set; }

    /// <summary>Shows the menu from which the gallery was opened; null if the program shows only the gallery.</summary>
    public Action? showOpener { get; set; }

    /// <summary>Shows the list of all scenes.</summary>
    public void ShowList()
    {
        WindowSystem.HideAll(atOnce: true);
        WindowSystem.Show<GalleryScreen>(screen => screen.OnParametersPass(Show, last, showOpener));
        var covered = background;
        background = null;
        Coroutines.RunWaitSeconds(() => covered?.Destroy(), Theme.showTime, covered);
    }

    public void Show(Scene scene)
    {
        WindowSystem.HideAll(atOnce: true);
        background?.Destroy();
        last = scene;
        background = scene.Open(stage, pictures);
        WindowSystem.Show<SceneToolbar>(bar => bar.OnParametersPass(this, scene));
    }
}
