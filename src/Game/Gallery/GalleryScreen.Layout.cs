/*
 * Builds the page of the scene list: a scrolling grid of stretched buttons, and a button that
 * leads back.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Gallery;

public sealed partial class GalleryScreen
{
    protected override void BuildLayout(Ui ui)
    {
        // Only the template is set here; OnInit creates the buttons, one for each scene.
        var scenes = new ListComponent { template = () => ui.Button().Align(Align.Stretch), layout = new GridLayout(360, Theme.gap) };
        ui.Page("Gallery|Title", ui.Scroll(scenes)).Back(new BackButtonComponent());
    }
}
