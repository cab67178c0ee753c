using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Gallery;

/// <summary>Lies over a scene of the gallery and leads to the others. The back key does the same, where the scene has no use for it.</summary>
internal sealed partial class SceneBar : LayoutWindow
{
    private SceneBrowser browser = null!;
    private Scene scene = null!;

    private readonly BackButtonBehaviour back = new();

    /// <summary>Leaves the keys to the bar where a scene has no windows.</summary>
    public SceneBar() => (isOverlay, letsPointerThrough) = (WindowSystem.Current != null, true);

    public void OnParametersPass(SceneBrowser browser, Scene scene) => (this.browser, this.scene) = (browser, scene);

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>()!.SetValue(scene.name);
        toList.SetCallback(browser.ShowList);
        back.callback = browser.ShowList;
        earlier.SetCallback(() => ShowNeighbour(-1));
        later.SetCallback(() => ShowNeighbour(1));
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(WindowSystem.Current);
        var hasSceneEnded = WindowSystem.root.Children is [SceneBar { isOverlay: true }];
        if (hasSceneEnded) browser.ShowList();
    }

    private void ShowNeighbour(int step)
    {
        var place = Scene.All.ToList().IndexOf(scene);
        browser.Show(Scene.All[(place + step + Scene.All.Count) % Scene.All.Count]);
    }
}
