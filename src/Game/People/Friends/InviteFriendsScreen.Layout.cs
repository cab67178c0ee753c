using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.People;

public sealed partial class InviteFriendsScreen
{
    private const float NarrowestColumn = 380;

    private readonly Countryside village = new();
    private ButtonComponent copy = null!, renew = null!;
    private readonly EmptyPageComponent nobody = new("waiting/pigeon", "Company|Nobody", pictureSize: 150)
    {
        isPainted = false, layout = new LineLayout(false, Theme.panelPadding), padding = 0,
    };
    private TextComponent address = null!;
    private ListComponent trophies = null!, friends = null!;
    private LoadingComponent loading = null!;

    protected override void BuildLayout(Ui ui)
    {
        address = ui.Text(default, TextRole.Small);
        copy = ui.NextButton("Company|Copy", "icon/copy");
        renew = ui.Button("Company|Renew", "icon/restart");
        trophies = ui.Tiles(CompanyTrophyComponent.Width, () => new CompanyTrophyComponent());
        friends = ui.Tiles(AbsentFriendComponent.Width, () => new AbsentFriendComponent());
        loading = new(ui.Column(
            ui.Columns(NarrowestColumn, ui.Panel(ui.Text("Company|Text"), copy, address, renew), ui.Panel(ui.Spacer(), trophies, ui.Spacer())),
            ui.Panel(ui.Text("Company|Friends", TextRole.Strong), nobody.Grow(), friends).Grow()));
        ui.Page("Company|Title", loading).Land(village).Back(new BackButtonComponent());
    }
}
