using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Gallery.Components;

/// <summary>Buttons and texts of different kinds.</summary>
internal sealed class ButtonsScene : LayoutWindow
{
    [GalleryScene("components/buttons")]
    public static void Open() => WindowSystem.Show<ButtonsScene>();

    protected override void BuildLayout(UiBuilder ui)
    {
        var locked = ui.Button("Gallery|Locked", "icon/lock");
        locked.SetDisabled();
        var delete = ui.Button("Gallery|Delete");
        delete.SetColor(Theme.bad);
        var news = ui.Button("Gallery|Later");
        news.SetCount(3);
        var counter = ui.Text(default, TextRole.BigNumber);
        counter.SetValue(1000);
        var more = ui.NextButton("Gallery|CountUp");
        more.SetCallback(() => counter.SetValue(double.Parse(counter.text.Replace(",", "")) + 2500, countUp: true));

        ui.Page("Gallery|Buttons", ui.Columns(380,
            ui.Panel(
                ui.Text("Gallery|Heading", TextRole.Heading),
                ui.Text("Gallery|Story"),
                ui.Text("Gallery|Small", TextRole.Small),
                ui.Centered(news, ui.Button(default, "icon/gear")),
                ui.Centered(locked, delete)),
            ui.Panel(PanelKind.Wood,
                ui.Text("Gallery|Title", TextRole.Title),
                counter,
                ui.Centered(more))));
    }
}
