using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gallery;

/// <summary>Leads through the gallery: from the list of all scenes to each of them, and from one to the next.</summary>
public sealed class SceneBrowser(FrameLoop stage, Pictures pictures)
{
    private Node? nodes;
    private Scene? last;

    public void ShowList()
    {
        Clear();
        WindowSystem.Show<GalleryScreen>(screen => screen.OnParametersPass(Show, last));
    }

    public void Show(Scene scene)
    {
        Clear();
        last = scene;
        nodes = scene.Open(stage, pictures);
        WindowSystem.Show<SceneBar>(bar => bar.OnParametersPass(this, scene));
    }

    private void Clear()
    {
        WindowSystem.HideAll(atOnce: true);
        nodes?.Destroy();
        nodes = null;
    }
}
