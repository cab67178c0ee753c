using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gallery;

/// <summary>Leads through the gallery: from the list of all scenes to each of them, and from one to the next.</summary>
public sealed class SceneBrowser(FrameLoop stage, Pictures pictures)
{
    private Scene? last;

    /// <summary>What lies behind all windows now.</summary>
    public Node? background { get; set; }

    /// <summary>Shows what the gallery was opened from. Without it the gallery is all there is.</summary>
    public Action? showOpener { get; set; }

    /// <summary>Shows the list of all scenes over what was there before.</summary>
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
