using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.People;

/// <summary>A player on the friends page, with their status and the possible actions.</summary>
internal sealed class FriendComponent : PanelComponent
{
    public const float Width = 210;

    private const float PortraitSize = 96, BadgeSize = 36;

    private readonly ProfileAvatarComponent avatar = new();
    private readonly LeagueBadgeComponent league = new(BadgeSize);
    private readonly ButtonComponent visit = new() { kind = ButtonKind.Bare, padding = 0 };
    private readonly PremiumUsernameComponent userName = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly TextComponent doing = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly FriendActionsComponent actions = new();

    public FriendComponent()
    {
        (layout, padding) = (LineLayout.Column(4), (12, 12, 12, 14));
        var look = visit.Add(new Group().Size(PortraitSize, PortraitSize).Align(Align.Center));
        look.Add(avatar);
        look.Add(league.Align(Align.Start, Align.End)); // the avatar's own icon is on the other side
        Add(visit.Align(Align.Center));
        Add(userName);
        Add(doing);
        Add(actions.Margin((0, 4, 0, 0)));
    }

    /// <param name="isFirst">Whether the player is the first in the list. Only the first player's action is highlighted.</param>
    public void SetInfo(UserProfile person, bool isFirst)
    {
        avatar.SetInfo(person);
        league.SetInfo(person is BotProfile ? -1 : person.leagueIndex);
        userName.SetInfo(person.userName, person.premium.IsActive());
        doing.SetText(Describe(person));
        doing.color = person.state == OnlineState.Online ? Theme.goodInk : Theme.paleInk;
        visit.SetCallback(() => ProfilePopupScreen.Open(person.serverUserId));
        visit.SetEnabledState(ProfilePopupScreen.CanOpen(person.serverUserId));
        actions.highlightsNext = isFirst;
        actions.SetInfo(person);
    }

    private static LocalizationKey Describe(UserProfile person) => person switch
    {
        BotProfile botFriend when !botFriend.info.saying.IsNone() => botFriend.info.saying,
        BotProfile => "Friends|Computer",
        { isFriendToMe: true, isFriend: false } => "Friends|Asks",
        { isMeToFriend: true, isFriend: false } => "Friends|Asked",
        { openRoom: not 0 } => "Friends|Waiting",
        _ => $"Friends|{person.state}",
    };
}
