using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery;

/// <summary>Lies over a scene of the gallery and leads to the others. The back key does the same, where the scene has no use for it.</summary>
internal sealed class SceneBar : LayoutWindow
{
    private readonly BackButtonBehaviour back = new();
    private SceneBrowser browser = null!;
    private Scene scene = null!;
    private ButtonComponent toList = null!, earlier = null!, later = null!;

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

    /// <summary>The bar lies in the corner where scenes have the least, and its buttons are always in the same places.</summary>
    protected override void BuildLayout(Ui ui) => ui.Root(ui.Row(
        toList = ui.Button(default, "icon/back"),
        earlier = ui.Button(default, "icon/left"),
        later = ui.Button(default, "icon/arrow"),
        ui.Text(default, TextRole.Button).Align(Align.Center))
        .Align(Align.Start, Align.End).Margin(Theme.gap));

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
