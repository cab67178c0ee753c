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
    private TextComponent address = null!, nobody = null!;
    private ListComponent trophies = null!, friends = null!;
    private LoadingComponent loading = null!;

    protected override void BuildLayout(Ui ui)
    {
        address = ui.Text(default, TextRole.Small);
        copy = ui.NextButton("Company|Copy", "icon/copy");
        renew = ui.Button("Company|Renew", "icon/restart");
        trophies = ui.Tiles(CompanyTrophyComponent.Width, () => new CompanyTrophyComponent());
        friends = ui.Tiles(AbsentFriendComponent.Width, () => new AbsentFriendComponent());
        nobody = ui.Text("Company|Nobody");
        loading = new(ui.Column(ui.Columns(NarrowestColumn, // as high as the higher of both
            ui.Column(ui.Panel(ui.Text("Company|Text"), copy, address, renew).Grow()),
            ui.Column(ui.Panel(trophies), ui.Panel(ui.Text("Company|Friends", TextRole.Strong), nobody, friends).Grow()))));
        ui.Page("Company|Title", loading).Land(village).Back(new BackButtonComponent());
    }
}
