using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gallery.Components;

/// <summary>Cards in a carousel, and sheets behind tabs.</summary>
internal sealed class CardsScene : LayoutWindow
{
    [GalleryScene("components/cards")]
    public static void Open() => WindowSystem.Show<CardsScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        var carousel = ui.Carousel(240).Height(230);
        foreach (var (picture, name) in new[] { ("building/valefolk/house-2", "Village"), ("nature/tree", "Forest"),
            ("unit/valefolk/front", "Camp") })
            carousel.AddItem(ui.Card(picture, $"Gallery|{name}").Height(215));
        carousel.isLoop = true;

        var progress = ui.Progress();
        progress.SetValue(0.64f);
        progress.label.SetValue("640 / 1,000");

        ui.Page("Gallery|Cards", ui.Column(
            carousel,
            ui.Tabs()
                .Tab("Gallery|Rewards", ui.Panel(PanelKind.Wood, progress, ui.Centered(ui.NextButton("Gallery|Take"))), "icon/star")
                .Tab("Gallery|Tale", () => ui.Panel(ui.Text("Gallery|Story"))).Grow()));
    }
}
