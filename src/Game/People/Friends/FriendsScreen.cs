using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.People;

/// <summary>The player's friends: those who are there come first, with what there is to do together. Others are found here by their names.</summary>
public sealed partial class FriendsScreen : Container
{
    private UserProfile[]? found;

    /// <summary>Those who are there, in the order in which they stand on the page.</summary>
    private UserProfile[] standing = [];
    private bool hasChanged;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        invite.SetCallback(() => WindowSystem.Show<InviteFriendsScreen>());
        search.Found += (people, excuse) =>
        {
            nobody.SetText(excuse);
            Show(people);
        };
        FriendsManager.onChanged += OnChanged;
        FriendsManager.Refresh();
    }

    /// <summary>Arranges everybody anew, also when the player comes back from another page.</summary>
    public override void OnShowBegin()
    {
        Show(found);
        base.OnShowBegin();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (hasChanged) Refresh();
    }

    protected override void OnDestroyed()
    {
        FriendsManager.onChanged -= OnChanged;
        base.OnDestroyed();
    }

    /// <summary>Notes that friends have changed. Many changes can come at once, so the page follows them together.</summary>
    private void OnChanged() => hasChanged = true;

    /// <param name="found">Those who were looked for; null if the player sees their friends.</param>
    internal void Show(UserProfile[]? found)
    {
        (this.found, standing) = (found, []);
        Refresh();
        places.mostEven = standing.Length; // whoever comes later moves nobody
        present.InvalidateLayout();
    }

    /// <summary>Shows everybody anew. Whoever was found by their name stays there, whatever they do.</summary>
    private void Refresh()
    {
        hasChanged = false;
        UserProfile[] all = found ?? [.. FriendsManager.GetList(), .. FriendsManager.GetBots()];
        standing = Arrange(found ?? all.Where(IsHere));
        var others = all.ExceptBy(standing.Select(person => person.serverUserId), person => person.serverUserId)
            .OrderByDescending(person => person.leagueRating).ToArray();
        nobody.parent!.active = found is { Length: 0 };
        present.Fill<FriendComponent>(standing.Length, (part, index) => part.SetInfo(standing[index], isFirst: index == 0));
        away.SetInfo(Array.FindAll(others, person => person.isFriend));
        asked.SetInfo(Array.FindAll(others, person => person is { isFriend: false, isMeToFriend: true }));
    }

    /// <summary>
    /// Everybody keeps their place until the page is opened anew, whatever they do meanwhile, or the next press in a hurry would begin a battle with
    /// somebody else. Whoever comes stands behind all other people, and before the computer players. Among those who come, friends are first.
    /// </summary>
    private UserProfile[] Arrange(IEnumerable<UserProfile> here)
    {
        var newcomers = here.ExceptBy(standing.Select(person => person.serverUserId), person => person.serverUserId)
            .OrderBy(person => found == null && person.friendConnectionType == FriendConnection.None)
            .ThenBy(GetRank).ThenByDescending(person => person.leagueRating);
        var all = standing.Concat(newcomers).OrderBy(person => person is BotProfile);
        return [.. all.Select(person => FriendsManager.Find(person.serverUserId) ?? person)];
    }

    /// <summary>
    /// Whether somebody stands among those who are there, as do all who wait for an answer of the player. On a server at somebody's home these are
    /// also people who aren't friends yet.
    /// </summary>
    private static bool IsHere(UserProfile person)
        => person.isFriend || !(person.isFriendToMe || person.isMeToFriend) ? person.state != OnlineState.Offline : person.isFriendToMe;

    /// <summary>
    /// The place of somebody who comes. The lowest ranks stand first: those who have asked, then those who can play at once. Among these the best
    /// come first.
    /// </summary>
    private static int GetRank(UserProfile person) => person switch
    {
        { isFriend: false, isFriendToMe: true } => 0,
        { openRoom: not 0 } => 1,
        _ => person.state switch { OnlineState.Online => 2, OnlineState.Offline => 4, _ => 3 },
    };
}
