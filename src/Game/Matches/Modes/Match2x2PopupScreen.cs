using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Notifications;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Matches;

/// <summary>
/// Asks who shall fight at the player's side: a friend, or whoever comes. With a friend they get ready in a room of two, where both see each other's
/// hero and cards. When both are ready, they look for their opponents. If the friend doesn't come, or goes, the player chooses once more.
/// </summary>
public sealed partial class Match2x2PopupScreen : Container
{
    private Pictures pictures = null!;
    private IDisposable[] listeners = [];

    /// <summary>The room of two; null while the player chooses.</summary>
    private Room? room;

    /// <summary>The friend who was seen last at the other seat of the room; null before anybody was asked.</summary>
    private Matching.PlayerConnectionInfo? friend;

    /// <summary>Whether the friend has said that they come.</summary>
    private bool isExpected;

    /// <summary>The hero and the cards with which the friend sees the player.</summary>
    private string told = "";

    /// <summary>Whether the player wants a friend, even if the first one doesn't come.</summary>
    private bool wantsFriend;

    private static MultiplayerManager server => LineManager.instance.server;

    /// <summary>Shows the room of two in which the player is, wherever they have come from.</summary>
    internal static void ShowCurrent()
    {
        if (WindowSystem.Find<Match2x2PopupScreen>() is not { isOnScreen: true })
            WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(HomeScreen.current!.pictures));
    }

    /// <summary>Asks a friend to come into a room of two, unless the player can't play with others now.</summary>
    /// <param name="again">Whether the two have just fought side by side, and look for the same opponents first.</param>
    internal static void Invite(Pictures pictures, long friend, bool again) => WayToOthers.Open(pictures, () => CustomGameManager.CreateRoom(
        new() { matcher = (int)BattleType.Unranked2x2, heroClientId = HeroesManager.instance.leader.clientId, again = again },
        created => created.SendInvite(friend, slotIndex: 1), ErrorExt.Tell));

    /// <summary>
    /// Lets the player choose anew after a friend who was ready has left the search, so that nobody fights beside somebody else without having chosen
    /// that.
    /// </summary>
    internal static void ChooseAgain(Pictures pictures, long friend)
    {
        WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures))?.ShowFriends();
        if (FriendsManager.Find(friend) is { } missing)
            NotificationsManager.AddNew(new NotificationText(NotificationSender.Of(missing), "Notifications|NotBeside"));
    }

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    /// <summary>Whether news that waits can open here, between two battles. A player who is ready can be in the next one at any moment.</summary>
    public override bool leadsToBattles => room?.IsReady(room.userId) != true;

    public override WindowObject? GetNavigationDefault() => room != null ? heroes.ready : playWithFriend;

    public override void OnInit()
    {
        base.OnInit();
        playWithFriend.SetCallback(ShowFriends);
        playWithRandom.SetCallback(() => Begin(MatchWish.PrepareMatching(BattleType.Unranked2x2)));
        heroes.back.SetCallback(CustomGameManager.DestroyCurrentRoom);
        heroes.ready.SetCallback(ToggleReady);
        listeners =
        [
            server.Hear<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer, news => isExpected = news.state == InvitationState.Accepted),
            server.Hear(MessageName.onDisconnect, OnLineLost),
        ];
        CustomGameManager.onRoomChanged += OnRoomChanged;
        this.Follow(TellHero, CallbackEventType.HeroChanged, CallbackEventType.HeroesChanged, CallbackEventType.BinDataChanged);
        Enter(CustomGameManager.GetRoom() is { isForTwo: true } current ? current : null);
    }

    /// <summary>Shows what has waited, since the player may come straight from a battle that has brought a new hero.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        PopupQueue.ShowNext();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (room != null && CustomGameManager.GetRoom() == room) CustomGameManager.DestroyCurrentRoom();
    }

    internal void ShowFriends() => friends.active = wantsFriend = true;

    /// <param name="next">The next room; null to choose once more.</param>
    internal void Enter(Room? next)
    {
        Forget();
        if (room != next) CloseWindowsAbove();
        wantsFriend |= next != null;
        room = next;
        friend = null;
        isExpected = false;
        told = PlayerDeck.DescribeLeader();
        doors.active = room == null;
        heroes.active = room != null;
        background.enabled = room == null;
        friends.active = room == null && wantsFriend;
        title.SetText(room == null ? "Teams|Title" : "Teams|Together");
        if (room == null) return;
        room.onUpdate += Refresh;
        room.onDestroy += ErrorExt.Tell;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        foreach (var listener in listeners) listener.Dispose();
        CustomGameManager.onRoomChanged -= OnRoomChanged;
        Forget();
        base.OnDestroyed();
    }

    private void Forget()
    {
        if (room == null) return;
        room.onUpdate -= Refresh;
        room.onDestroy -= ErrorExt.Tell;
    }

    private void Invite(long friend) => Invite(pictures, friend, again: false);

    /// <summary>Follows the player into another room of two, or closes if they have gone on to any other.</summary>
    private void OnRoomChanged()
    {
        if (!isOnScreen) return;
        if (CustomGameManager.GetRoom() is { isForTwo: false }) Hide();
        else Enter(CustomGameManager.GetRoom());
    }

    private void Refresh()
    {
        if (room == null) return;
        var (current, last) = (room.partner, friend);
        if (Array.TrueForAll(room.slots, slot => slot.custom!.isReady))
        {
            Begin(MatchWish.PrepareWith(current.user.id, room.matchingResult.room!.again));
            return;
        }
        if (current.custom!.isAway || (current.isFree && last != null))
        {
            ChooseAgain(last ?? current, isAway: current.custom.isAway);
            return;
        }
        friend = current.isFree ? null : current;
        heroes.SetInfo(room, ChooseHero, () => ProfilePopupScreen.Open(room.partner.user.id));
    }

    /// <summary>Leads back to the choice when the friend hasn't come, or has gone. Why somebody says no is told wherever the player is.</summary>
    private void ChooseAgain(Matching.PlayerConnectionInfo missing, bool isAway)
    {
        LocalizationKey? news = isAway ? "Notifications|LineLost"
            : missing.user.id != 0 || isExpected ? "Notifications|NotBeside" : null;
        CustomGameManager.DestroyCurrentRoom();
        if (news is { } body) NotificationsManager.AddNew(new NotificationText(Introduce(missing), body));
    }

    private static NotificationSender Introduce(Matching.PlayerConnectionInfo seat) => seat is { user: { id: not 0 } user }
        ? new(user.id, seat.name, user.avatarIndex, user.avatarBorderIndex)
        : new(seat.owner, seat.name, seat.custom!.invitedAvatarIndex, seat.custom.invitedAvatarBorderIndex);

    /// <summary>Changes whether the player is ready. New cards are shown before, since the friend doesn't wait for that later.</summary>
    private void ToggleReady()
        => LearntCards.ShowNew(pictures, HeroesManager.instance.leader, () => room?.SetReady(!room.IsReady(room.userId)));

    private void OnLineLost()
    {
        if (room == null) return;
        CustomGameManager.DestroyCurrentRoom();
        new Error { code = ErrorCode.TRANSPORT_ERROR }.Tell();
    }

    private void ChooseHero() => WindowSystem.Show<RoomHeroScreen>(screen => screen.OnParametersPass(pictures, room!));

    /// <summary>Tells the friend of a new hero or other cards. Whoever has changed something has to say once more that they are ready.</summary>
    private void TellHero()
    {
        var choice = PlayerDeck.DescribeLeader();
        if (room == null || choice == told) return;
        told = choice;
        DeckWishes.instance.RunAfterLast(() => room?.UpdateHero(HeroesManager.instance.leader.clientId));
    }

    private void Begin(Matching.Parameters wish)
    {
        CloseWindowsAbove(); // the friend can say that they are ready while the player still looks at other heroes
        Hide();
        WayToOthers.Search(pictures, wish);
    }
}
