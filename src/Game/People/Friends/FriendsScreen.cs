using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.People;

/// <summary>The player's friends. Those who are online come first, with actions to play together. Other players can be found by name.</summary>
public sealed partial class FriendsScreen : Container
{
    private UserProfile[]? found;

    /// <summary>The players in <see cref="present"/>, in the order of display.</summary>
    private UserProfile[] standing = [];
    private bool hasChanged;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        invite.SetCallback(() => WindowSystem.Show<InviteFriendsScreen>());
        search.Found += (people, message) =>
        {
            nobody.SetText(message);
            Show(people);
        };
        FriendsManager.onChanged += OnChanged;
        FriendsManager.Refresh();
    }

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

    /// <summary>Marks the list as changed. It is refreshed at most once per frame, because many friends can change at the same time.</summary>
    private void OnChanged() => hasChanged = true;

    /// <param name="found">The search results; null to show the friends.</param>
    internal void Show(UserProfile[]? found)
    {
        (this.found, standing) = (found, []);
        Refresh();
        places.maxEvenParts = standing.Length; // so that a new arrival doesn't change the number of columns
        present.InvalidateLayout();
    }

    /// <summary>Updates all players on the page.</summary>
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
    /// Sorts the players in <see cref="present"/>. Those already shown keep their order, so that a quick press doesn't reach the wrong player. New
    /// arrivals follow at the end, but before the computer players.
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
    /// Whether a player is shown among those who are online. Players who have sent an unanswered friend request are always shown there.
    /// </summary>
    private static bool IsHere(UserProfile person)
        => person.isFriend || !(person.isFriendToMe || person.isMeToFriend) ? person.state != OnlineState.Offline : person.isFriendToMe;

    /// <summary>The rank by which new arrivals are sorted, the lowest first.</summary>
    private static int GetRank(UserProfile person) => person switch
    {
        { isFriend: false, isFriendToMe: true } => 0,
        { openRoom: not 0 } => 1,
        _ => person.state switch { OnlineState.Online => 2, OnlineState.Offline => 4, _ => 3 },
    };
}
