using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;

namespace VL2.Online;

public sealed partial class InternalErrorScreen
{
    private const float Width = 700, PictureSize = 96;

    /// <summary>The least height of a screen with a picture. On lower ones it would hide the ways out.</summary>
    private const float LeastHeightForPicture = 560;

    public InternalErrorScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = true;

    private TextComponent title = null!, text = null!, timer = null!;
    private ButtonComponent quit = null!, playOn = null!, tryAgain = null!, copy = null!, send = null!, get = null!;

    protected override void BuildLayout(Ui ui)
    {
        timer = ui.Text(default, TextRole.Number);
        timer.valueFormat = ValueFormat.Seconds;
        ui.Popup(Width, ui.Image().Size(PictureSize, PictureSize), title = ui.Text(default, TextRole.Heading), text = ui.Text(), timer,
            ui.Centered(send = ui.Button("Problem|Send"), copy = ui.Button("Problem|Copy")), get = ui.Button("Problem|Get"),
            server = ui.Columns(Theme.settingWidth, ui.Stack(place = ui.Text("Server|Title"), home = ui.Button("Server|PlayHere")),
                new ServerButtonComponent()),
            ui.Centered(quit = ui.Button("Problem|Quit"), playOn = ui.Button("Problem|PlayOn"),
                tryAgain = ui.NextButton("Problem|TryAgain")).Margin((0, Theme.smallGap, 0, 0)));
        ui.Module(new BackgroundCloseable());
    }
}
