using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Online;

public sealed partial class LoginScreen
{
    private const float Width = 700;

    protected override void BuildLayout(Ui ui)
    {
        var fault = ui.Text(Tag.Tag3);
        fault.color = Theme.badInk;
        var password = ui.InputField("Login|Password", tag: Tag.Tag2);
        password.isSecret = true;
        ui.Popup(Width, ui.Text("Login|Title", TextRole.Heading), ui.Text("Login|Text"), ui.InputField("Login|Name", tag: Tag.Tag1), password, fault,
            ui.Setting("Server|Title", new ServerButtonComponent()),
            ui.Centered(ui.Button("Problem|Quit", default, Tag.Tag4), ui.Button("Problem|PlayOn", default, Tag.Tag5),
                ui.NextButton("Login|Enter", default, Tag.Tag6))
                .Margin((0, Theme.smallGap, 0, 0)));
    }
}
