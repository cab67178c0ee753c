using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.People;

/// <summary>The player's invitation link, the friends who have joined by it, and the rewards for friends who keep playing.</summary>
public sealed class InviteFriendsScreen : Container
{
    private const float MinColumnWidth = 380;

    private readonly PlayerVillage village = new();
    private readonly EmptyPageComponent nobody = new("waiting/pigeon", "Company|Nobody", pictureSize: 150)
    {
        isPainted = false, layout = LineLayout.Row(Theme.panelPadding), padding = 0,
    };
    private string? link;
    private ButtonComponent copy = null!, renew = null!;
    private TextComponent address = null!;
    private ListComponent trophies = null!, friends = null!;
    private LoadingComponent loading = null!;

    public override WindowObject? GetNavigationDefault() => copy;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        copy.SetCallback(() =>
        {
            AnalyticsManager.SendEvent("deeplink_button");
            LinkCopier.Copy(copy, link!, onUsable: () => AnalyticsManager.SendEvent("deeplink_send"));
        });
        renew.SetCallback(() => FetchLink(isNew: true, _ => { }));
        this.WhileShown(() =>
        {
            FriendsManager.onChanged += Refresh; // also raised when someone has joined by the link
            Refresh();
        }, () => FriendsManager.onChanged -= Refresh);
    }

    /// <param name="link">The link as sent by the server.</param>
    internal void Show(string link, DeepLinkRewardsResponseTO state)
    {
        SetLink(link);
        trophies.Fill<InvitationTrophyComponent>(state.items!.Length, (item, index) => item.SetInfo(state.items[index], state.invitedCount, Refresh));
        var people = state.friends ?? [];
        nobody.active = people.Length == 0;
        friends.Fill<SmallFriendComponent>(people.Length, (item, index) =>
        {
            var person = new UserProfile();
            person.SetInfo(people[index]);
            item.SetInfo(person);
            item.SetIcon(index < state.stayingCount ? "icon/check" : default);
        });
        loading.SetFilled();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        address = ui.Text(default, TextRole.Small);
        copy = ui.NextButton("Company|Copy", "icon/copy");
        renew = ui.Button("Company|Renew", "icon/restart");
        trophies = ui.Tiles(InvitationTrophyComponent.Width, () => new InvitationTrophyComponent());
        friends = ui.Tiles(SmallFriendComponent.Width, () => new SmallFriendComponent());
        loading = new(ui.Column(
            ui.Columns(MinColumnWidth, ui.Panel(ui.Text("Company|Text"), copy, address, renew), ui.Panel(ui.Spacer(), trophies, ui.Spacer())),
            ui.Panel(ui.Text("Company|Friends", TextRole.Strong), nobody.Grow(), friends).Grow()));
        ui.Page("Company|Title", loading).Land(village).Back(new BackButtonComponent());
    }

    private void Refresh() => loading.Load(Fetch);

    private void Fetch(Action<bool> onEnd) => FetchLink(isNew: false, own =>
    {
        if (own == null) onEnd(false);
        else NetworkManager.DeepLinkGetRewards(response =>
        {
            if (!IsDestroyed && response.data is { } state) Show(own, state);
            onEnd(response.data != null);
        });
    });

    private void FetchLink(bool isNew, Action<string?> onEnd) => NetworkManager.DeepLinkGetLink(isNew, response =>
    {
        if (!IsDestroyed && response.data?.link is { } own) SetLink(own);
        if (isNew && response.error != null) response.error.ShowToPlayer();
        onEnd(response.data?.link);
    });

    private void SetLink(string own) => address.SetValue(link = ShareLink.Complete(own));
}
