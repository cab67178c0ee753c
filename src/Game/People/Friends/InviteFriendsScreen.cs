using Stage.Windows;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.People;

/// <summary>The player's own link, by which friends come to this server: who has come, and what that brings when they stay.</summary>
public sealed partial class InviteFriendsScreen : Container
{
    private string? link;

    public override WindowObject? GetNavigationDefault() => copy;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        copy.SetCallback(() =>
        {
            AnalyticsManager.SendEvent("deeplink_button");
            Tips.Explain(copy, GameLink.Copy(link!));
            if (!ChosenServer.isClosedToFriends) AnalyticsManager.SendEvent("deeplink_send"); // otherwise it leads nobody here
        });
        renew.SetCallback(() => FetchLink(isNew: true, _ => { }));
        this.WhileShown(() =>
        {
            FriendsManager.onChanged += Refresh; // this also says that somebody has come by the link
            Refresh();
        }, () => FriendsManager.onChanged -= Refresh);
    }

    /// <param name="link">The link as the server tells it.</param>
    internal void Show(string link, DeepLinkRewardsResponseTO state)
    {
        SetLink(link);
        trophies.Fill<CompanyTrophyComponent>(state.items!.Length, (item, index) => item.SetInfo(state.items[index], state.invitedCount, Refresh));
        var people = state.friends ?? [];
        nobody.active = people.Length == 0;
        friends.Fill<AbsentFriendComponent>(people.Length, (item, index) =>
        {
            var person = new UserProfile();
            person.SetInfo(people[index]);
            item.SetInfo(person);
            item.SetIcon(index < state.invitedCount ? "icon/check" : default);
        });
        loading.SetFilled();
    }

    private void Refresh() => loading.Load(Fetch);

    private void Fetch(Action<bool> onEnd) => FetchLink(isNew: false, own =>
    {
        if (own == null) onEnd(false);
        else NetworkManager.DeepLinkGetRewards(answer =>
        {
            if (!IsDestroyed && answer.data is { } state) Show(own, state);
            onEnd(answer.data != null);
        });
    });

    private void FetchLink(bool isNew, Action<string?> onEnd) => NetworkManager.DeepLinkGetLink(isNew, answer =>
    {
        if (!IsDestroyed && answer.data?.link is { } own) SetLink(own);
        if (isNew && answer.error != null) answer.error.Tell();
        onEnd(answer.data?.link);
    });

    private void SetLink(string own) => address.SetValue(link = GameLink.Complete(own));
}
