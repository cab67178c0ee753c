using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gallery;

/// <summary>Navigates the gallery: from the list to a scene, and between scenes.</summary>
public sealed class SceneBrowser(FrameLoop stage, Pictures pictures)
{
    private Scene? last;

    /// <summary>The current node behind all windows.</summary>
    public Node? background { get; set; }

    /// <summary>Returns to the program that has opened the gallery; null if there is none.</summary>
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
        WindowSystem.Show<SceneBar>(bar => bar.OnParametersPass(this, scene));
    }
}
