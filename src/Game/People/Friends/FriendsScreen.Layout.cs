using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Online;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.People;

public sealed partial class FriendsScreen
{
    private readonly PlayerVillage village = new();
    private readonly PeopleSearchComponent search = new();
    private readonly GridLayout places = new(FriendComponent.Width, Theme.gap) { hasEvenRows = true };
    private ListComponent present = null!;
    private PeopleGroupComponent away = null!, asked = null!;
    private TextComponent nobody = null!;
    private ButtonComponent invite = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        present = new() { template = () => new FriendComponent(), layout = places };
        (away, asked) = (new("Friends|Absent"), new("Friends|Unanswered"));
        nobody = ui.Text("Friends|Nobody");
        var content = ui.Column(ui.Panel(nobody), present, away, asked);
        if (ChosenServer.address == null && ChosenServer.own is { } server) content.Insert(0, ui.Panel(new HostForFriendsComponent(server)));
        ui.Page("Friends|Title", content).Land(village).Back(new BackButtonComponent())
            .Corner(invite = ui.Button("Company|Title", "icon/letter")).Corner(search);
    }
}
