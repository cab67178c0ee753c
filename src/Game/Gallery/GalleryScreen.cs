using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Gallery;

/// <summary>All scenes of the gallery, to be opened by a click.</summary>
public sealed partial class GalleryScreen : LayoutWindow
{
    private Action<Scene> open = _ => { };

    public void OnParametersPass(Action<Scene> open) => this.open = open;

    public override void OnInit()
    {
        base.OnInit();
        Get<ListComponent>()!.Fill<ButtonComponent>(Scene.All.Count, (button, index) =>
        {
            button.SetValue(Scene.All[index].name);
            button.SetCallback(() => open(Scene.All[index]));
        });
    }
}
