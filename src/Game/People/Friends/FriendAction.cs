using KX.Content;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.People;

/// <summary>Something that the player can do with another player, such as inviting them.</summary>
/// <param name="isNext">Whether this is the most likely action, whose button may be highlighted.</param>
internal sealed record FriendAction(LocalizationKey text, Action press, bool isNext = false)
{
    private static readonly ConfirmationPopupSourceInfo unfriendQuestion = new()
    {
        header = "Friends|RemoveQuestion", text = "Friends|RemoveText", buttonOk = "Friends|Remove", buttonCancel = "Friends|Keep",
    };

    /// <summary>The icon shown instead of the text; empty if the text is shown.</summary>
    public PictureId icon { get; private init; }

    /// <summary>Returns the number to show on the button, such as that of unread messages; null if the button has no number.</summary>
    public Func<int>? count { get; private init; }

    /// <summary>Returns the actions that are currently possible with another player, except ending a friendship.</summary>
    public static FriendAction[] FindAll(UserProfile person)
    {
        if (OfflineManager.IsOfflineMode() && person is not BotProfile) return [];
        if (person.isFriend) return person is BotProfile ? [.. FindGame(person)] : [.. FindGame(person), WriteTo(person.serverUserId)];
        FriendAction[] friendship = person switch
        {
            { isFriendToMe: true } => [new("Friends|Accept", Add, isNext: true), new("Friends|Decline", Remove) { icon = "icon/close" }],
            { isMeToFriend: true } => [new("Friends|TakeBack", Remove)],
            _ => [new("Friends|Add", Add)],
        };
        if (IsOpenToAll(person)) friendship = [.. friendship, new("Friends|Play", () => PlayWith(person)) { icon = "icon/sword" }];
        return HomeScreen.current?.CanWrite(person.serverUserId) == true ? [.. friendship, WriteTo(person.serverUserId)] : friendship;

        void Add() => FriendsManager.Add(person.serverUserId, onFailed: ErrorExt.ShowToPlayer);

        void Remove() => FriendsManager.Remove(person.serverUserId, onFailed: ErrorExt.ShowToPlayer);
    }

    /// <summary>The number of unread messages from another player.</summary>
    public static int CountUnread(long userId) => HomeScreen.current?.CountUnread(userId) ?? 0;

    public static FriendAction EndFriendship(UserProfile person) => new("Friends|Remove", () => ConfirmUnfriend(person)) { icon = "icon/close" };

    /// <summary>Returns the action to play with a friend, or to watch their match; empty if neither is possible now.</summary>
    private static IEnumerable<FriendAction> FindGame(UserProfile friend)
    {
        if (friend.openRoom != 0) yield return new("Friends|Join", () => PlayWith(friend), isNext: true);
        else if (friend.state == OnlineState.Playing && friend is not BotProfile) yield return new("Friends|Watch", Watch, isNext: true);
        else if (friend.state is not (OnlineState.Offline or OnlineState.Playing))
            yield return new("Friends|Play", () => PlayWith(friend), isNext: true);

        void Watch()
        {
            if (HomeScreen.current is { } home) MatchLauncher.Watch(home.pictures, new() { userId = friend.serverUserId });
        }
    }

    /// <summary>
    /// Whether the player can invite somebody who isn't their friend to a battle. If that person has sent a friend request, it should be answered
    /// first.
    /// </summary>
    public static bool IsOpenToAll(UserProfile person)
        => person is { state: OnlineState.Online, isFriendToMe: false, sharedData.invitationPrivacy: ProfileSharedData.InvitationPrivacy.Everybody };

    private static void PlayWith(UserProfile person) => HomeScreen.current?.PlayWith(person.serverUserId);

    private static FriendAction WriteTo(long userId)
        => new("Chat|Title", () => HomeScreen.current?.Write(userId)) { icon = "icon/chat", count = () => CountUnread(userId) };

    /// <summary>Asks for confirmation before a friendship ends.</summary>
    private static void ConfirmUnfriend(UserProfile person) => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        popup.OnParametersPass(unfriendQuestion, () => FriendsManager.Remove(person.serverUserId, onFailed: ErrorExt.ShowToPlayer));
        popup.textParameters = [person.userName];
    });
}
