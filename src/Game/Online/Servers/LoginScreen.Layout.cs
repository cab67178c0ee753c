using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Online;

public sealed partial class LoginScreen
{
    private const float Width = 700;

    private ButtonComponent quit = null!, playOn = null!, forgotten = null!;

    protected override void BuildLayout(Ui ui)
    {
        fault = ui.Text();
        fault.color = Theme.badInk;
        password = ui.InputField("Login|Password");
        password.isSecret = true;
        ui.Popup(Width, ui.Text("Login|Title", TextRole.Heading), ui.Text("Login|Text"), userName = ui.InputField("Login|Name"),
            ui.Row(password.Grow().Align(Align.Stretch, Align.Center), forgotten = ui.Button("Login|Forgotten")), fault,
            ui.Setting("Server|Title", new ServerButtonComponent()),
            ui.Centered(quit = ui.Button("Problem|Quit"), playOn = ui.Button("Problem|PlayOn"),
                enter = ui.NextButton("Login|Enter"))
                .Margin((0, Theme.smallGap, 0, 0)));
    }
}
