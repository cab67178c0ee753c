using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Online;

public sealed partial class InternalErrorScreen
{
    private const float Width = 700, PictureSize = 96;

    /// <summary>On lower screens the picture would hide the ways out.</summary>
    private const float LeastHeightForPicture = 560;

    public InternalErrorScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = true;

    protected override void BuildLayout(Ui ui)
    {
        var timer = ui.Text(default, TextRole.Number, Tag.Tag7);
        timer.valueFormat = ValueFormat.Seconds;
        ui.Popup(Width, ui.Image().Size(PictureSize, PictureSize), ui.Text(default, TextRole.Heading, Tag.Tag1), ui.Text(Tag.Tag2), timer,
            ui.Button("Problem|Copy", default, Tag.Tag6),
            server = ui.Columns(Theme.settingWidth, ui.Stack(place = ui.Text("Server|Title"), home = ui.Button("Server|PlayHere")),
                new ServerButtonComponent()),
            ui.Centered(ui.Button("Problem|Quit", default, Tag.Tag3), ui.Button("Problem|PlayOn", default, Tag.Tag4),
                ui.NextButton("Problem|TryAgain", default, Tag.Tag5)).Margin((0, Theme.smallGap, 0, 0)));
        ui.Module(new BackgroundCloseable());
    }
}
