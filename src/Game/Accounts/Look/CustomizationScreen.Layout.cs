using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class CustomizationScreen
{
    private const float Width = 900, ColumnWidth = 380;

    public CustomizationScreen() => supportOfflineModeToEnter = supportOfflineModeToExit = false; // the server keeps all of it

    private ButtonComponent changeName = null!, moreBorders = null!;

    protected override void BuildLayout(Ui ui)
    {
        userInfo = new();
        userInfo.words.Insert(1, changeName = ui.Button("Name|Change").Align(Align.Start));
        ui.Popup(Width, ui.Row(userInfo.Grow(), new BackButtonComponent().Align(Align.End, Align.Start)),
            ui.Columns(ColumnWidth, Choice(ui, "Avatar|Pictures", avatars = new()),
                ui.Column(Choice(ui, "Avatar|Borders", avatarBorders = new()),
                    moreBorders = ui.Button("Borders|More", "icon/frame").Align(Align.Start))),
            Choice(ui, "Avatar|Signs", customIcons = new()));
        ui.Module(new BackgroundCloseable());
    }

    private static Group Choice(Ui ui, LocalizationKey title, CustomizationListComponent list)
        => ui.Column(ui.Text(title, TextRole.Heading), list);
}
