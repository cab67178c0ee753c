/*
 * Shows a popup over whatever lies behind it, with a picture, a heading, a story and two buttons.
 * The window closes without a result, whichever button is pressed.
 */
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Gallery.Components;

/// <summary>A typical popup, with a picture, a text and two buttons.</summary>
internal sealed class PopupScene : LayoutWindow
{
    [GalleryScene("components/popup")]
    public static void Open() => WindowSystem.Show<PopupScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        var (later, take) = (ui.Button("Gallery|Later"), ui.NextButton("Gallery|Take"));
        // Both buttons only hide the window; nothing is granted by the second.
        later.SetCallback(() => Hide());
        take.SetCallback(() => Hide());
        ui.Popup(640, ui.Image("building/valefolk/house-2").Size(150, 150), ui.Text("Gallery|Village", TextRole.Heading), ui.Text("Gallery|Story"),
            ui.Centered(later, take));
        ui.Module(new BackgroundCloseable());
    }
}
