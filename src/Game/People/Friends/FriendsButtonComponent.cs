using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.People;

/// <summary>Opens the friends page, and shows how many players on that page are online or have sent a friend request.</summary>
public sealed class FriendsButtonComponent : ButtonComponent
{
    private int count;

    public FriendsButtonComponent()
    {
        SetIcon("icon/portrait");
        meaning = "Friends|Title";
        SetCallback(() => WindowSystem.Show<FriendsScreen>());
        this.WhileShown(() =>
        {
            FriendsManager.onChanged += Refresh;
            Refresh();
        }, () => FriendsManager.onChanged -= Refresh);
    }

    private void Refresh()
    {
        var before = count;
        count = FriendsManager.GetList().Count(person => person.isFriend ? person.state != OnlineState.Offline : !person.isMeToFriend);
        SetCount(count, BadgeKind.Info);
        if (count > before) motion.Hop();
    }
}
