using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>People who are online, to invite one of them: the player's friends, and on a home server everybody there.</summary>
internal sealed class OnlineFriendsComponent : WindowComponent
{
    private const float FriendWidth = 200;

    private readonly TextComponent title = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly ListComponent friends = new()
    {
        template = () => new InviteButtonComponent(), layout = new GridLayout(FriendWidth, Theme.smallGap),
    };
    private readonly Predicate<UserProfile> isAwaited;
    private readonly Action<UserProfile> choose;

    /// <summary>The result of a search by name, and the text to show if it is empty.</summary>
    private (UserProfile[]? people, LocalizationKey excuse) found;

    /// <param name="isAwaited">Returns whether a person is neither in the room nor invited to a seat.</param>
    /// <param name="choose">Called with the chosen person.</param>
    public OnlineFriendsComponent(Predicate<UserProfile> isAwaited, Action<UserProfile> choose)
    {
        this.isAwaited = isAwaited;
        this.choose = choose;
        layout = LineLayout.Column(Theme.gap);
        Add(title);
        Add(friends);
        this.WhileShown(() => FriendsManager.onChanged += Refresh, () => FriendsManager.onChanged -= Refresh);
        FriendsManager.Refresh(); // friends may have come online since the list was last loaded
        Refresh();
    }

    /// <summary>Shows the result of a search in place of the friends, including people who can't be invited now.</summary>
    /// <param name="people">The people found; null to show the friends again.</param>
    /// <param name="excuse">The text to show if nobody was found.</param>
    public void Show(UserProfile[]? people, LocalizationKey excuse)
    {
        found = (people, excuse);
        Refresh();
    }

    private void Refresh()
    {
        UserProfile[] shown = found.people
            ?? [.. FriendsManager.GetList().Where(friend => IsPresent(friend) && isAwaited(friend)).OrderBy(friend => friend.state)];
        title.SetText(found.people == null ? shown.Length > 0 ? "Room|Friends" : "Room|NoFriends" : found.excuse);
        title.active = found.people is not { Length: > 0 };
        friends.active = shown.Length > 0;
        friends.Fill<InviteButtonComponent>(shown.Length, (button, i) =>
        {
            button.SetInfo(shown[i]);
            button.SetCallback(() => choose(shown[i]));
            button.SetEnabledState(CanCome(shown[i]));
        });
    }

    private bool CanCome(UserProfile person)
        => isAwaited(person) && (IsPresent(FriendsManager.Find(person.serverUserId)) || FriendAction.IsOpenToAll(person));

    private static bool IsPresent(UserProfile? person)
        => person is { state: not OnlineState.Offline, friendConnectionType: FriendConnection.Both or FriendConnection.None } and not BotProfile;
}

/// <summary>A button to invite a person.</summary>
internal sealed class InviteButtonComponent : ButtonComponent
{
    private const float FaceSize = 48;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly TextComponent doing = new() { role = TextRole.Small, maxLines = 1, bestFit = true };

    public InviteButtonComponent()
    {
        (kind, layout) = (ButtonKind.Card, LineLayout.Row(Theme.smallGap));
        Insert(0, avatar.Size(FaceSize, FaceSize).Align(Align.Center));
        (label.role, label.textAlign, maxLabelLines) = (TextRole.Strong, TextAlign.Left, 1);
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Stretch, Align.Center));
        texts.Add(label.Margin(0));
        texts.Add(doing);
    }

    public void SetInfo(UserProfile friend)
    {
        avatar.SetInfo(friend);
        SetText(() => PremiumUsernameComponent.GetCaption(friend.userName));
        PremiumUsernameComponent.Gild(label, TextRole.Strong, friend.premium.IsActive());
        doing.active = friend is not BotProfile;
        doing.SetText($"Friends|{friend.state}");
        doing.color = friend.state == OnlineState.Online ? Theme.goodInk : Theme.paleInk;
    }
}
