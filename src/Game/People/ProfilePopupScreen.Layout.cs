using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.UI.Components;

namespace VL2.People;

public sealed partial class ProfilePopupScreen
{
    private const float Width = 900;

    private readonly UserInfoComponent person = new();
    private TextComponent gone = null!;

    /// <summary>Leads to the player's own name and look.</summary>
    private ButtonComponent look = null!;

    protected override void BuildLayout(Ui ui)
    {
        gone = ui.Text("Profile|Gone", TextRole.Heading);
        gone.active = false;
        look = ui.Button(default, "icon/brush").Align(Align.End, Align.Start);
        ui.Popup(Width, ui.Row(new LoadingComponent(ui.Column(person, gone)).Grow(), look, new BackButtonComponent().Align(Align.End, Align.Start)));
        ui.Module(new BackgroundCloseable());
    }
}
