using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Gallery;

/// <summary>All scenes of the gallery, to be opened by a click.</summary>
public sealed partial class GalleryScreen : LayoutWindow
{
    private Action<Scene> open = _ => { };
    private Scene? last;

    /// <param name="last">Where the person comes from: there the selection begins.</param>
    public void OnParametersPass(Action<Scene> open, Scene? last) => (this.open, this.last) = (open, last);

    public override WindowObject? GetNavigationDefault()
        => last == null ? null : FindAllDown<ButtonComponent>().First(button => button.label.text == last.name);

    public override void OnInit()
    {
        base.OnInit();
        Get<ListComponent>()!.Fill<ButtonComponent>(Scene.All.Count, (button, index) =>
        {
            button.SetValue(Scene.All[index].name);
            button.SetCallback(() => open(Scene.All[index]));
        });
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (GetNavigationDefault() is { } begin) Get<ScrollComponent>()!.OnPartSelected(begin);
    }
}
