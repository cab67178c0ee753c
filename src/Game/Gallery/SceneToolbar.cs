using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery;

/// <summary>
/// A toolbar over a scene, with buttons for the list of scenes, the previous scene and the next one. The back key also opens the list, unless the
/// scene uses the key.
/// </summary>
internal sealed class SceneToolbar : LayoutWindow
{
    private readonly BackButtonBehaviour back = new();
    private SceneBrowser browser = null!;
    private Scene scene = null!;
    private ButtonComponent toList = null!, earlier = null!, later = null!;

    /// <summary>If the scene has windows, the bar is an overlay, so that these windows still receive the keys.</summary>
    public SceneToolbar() => (isOverlay, letsPointerThrough) = (WindowSystem.Current != null, true);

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

    /// <summary>Puts the scene's name last, so that its length doesn't move the buttons.</summary>
    protected override void BuildLayout(UiBuilder ui) => ui.Root(ui.Row(
        toList = ui.Button(default, "icon/back"),
        earlier = ui.Button(default, "icon/left"),
        later = ui.Button(default, "icon/arrow"),
        ui.Text(default, TextRole.Button).Align(Align.Center))
        .Align(Align.Start, Align.End).Margin(Theme.gap));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(WindowSystem.Current);
        var hasSceneEnded = WindowSystem.root.Children is [SceneToolbar { isOverlay: true }];
        if (hasSceneEnded) browser.ShowList();
    }

    private void ShowNeighbour(int step)
    {
        var place = Scene.All.ToList().IndexOf(scene);
        browser.Show(Scene.All[(place + step + Scene.All.Count) % Scene.All.Count]);
    }
}
