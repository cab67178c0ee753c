using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Gallery;

/// <summary>A list of all scenes in the gallery. A press opens a scene.</summary>
public sealed class GalleryScreen : LayoutWindow
{
    private Action<Scene> open = _ => { };
    private Scene? last;
    private Action? leave;

    /// <param name="last">The scene whose button is selected, because it was opened last; null for the first scene in the list.</param>
    /// <param name="leave">Called when the player leaves the gallery; null if the program shows only the gallery.</param>
    public void OnParametersPass(Action<Scene> open, Scene? last, Action? leave)
        => (this.open, this.last, this.leave) = (open, last, leave);

    public override WindowObject GetNavigationDefault()
        => Get<ListComponent>()!.GetItem<ButtonComponent>(last == null ? 0 : Scene.All.ToList().IndexOf(last));

    public override void OnInit()
    {
        base.OnInit();
        var back = Get<BackButtonComponent>()!;
        back.active = leave != null;
        (back.behaviour.action, back.behaviour.showSpecific) = (BackAction.Hide | BackAction.ShowSpecific, leave);
        Get<ListComponent>()!.Fill<ButtonComponent>(Scene.All.Count, (button, index) =>
        {
            button.SetValue(Scene.All[index].name);
            button.SetCallback(() => open(Scene.All[index]));
        });
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Get<ScrollComponent>()!.OnPartSelected(GetNavigationDefault());
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var scenes = new ListComponent { template = () => ui.Button().Align(Align.Stretch), layout = new GridLayout(360, Theme.gap) };
        ui.Page("Gallery|Title", ui.Scroll(scenes)).Back(new BackButtonComponent());
    }
}
