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
/// Lets the player choose the partner for a team match: a friend or a random player. Two friends first meet in a room, and the search for opponents
/// starts when both are ready.
/// </summary>
public sealed partial class Match2x2PopupScreen : Container
{
    private Pictures pictures = null!;
    private IDisposable[] listeners = [];

    /// <summary>The room with the friend; null while the player chooses a partner.</summary>
    private Room? room;

    /// <summary>The friend who had taken the other seat of the room at the last update, or was invited to it; null if the seat was free.</summary>
    private Matching.PlayerConnectionInfo? friend;

    /// <summary>Whether the friend has accepted the invitation.</summary>
    private bool isExpected;

    /// <summary>Identifies the hero and cards last sent to the friend.</summary>
    private string announced = "";

    /// <summary>Whether the player wants to play with a friend, so that the list of friends is shown.</summary>
    private bool wantsFriend;

    private static MultiplayerManager server => MatchConnectionManager.instance.server;

    /// <summary>Shows the player's current room of two.</summary>
    internal static void ShowCurrent()
    {
        if (WindowSystem.Find<Match2x2PopupScreen>() is not { isOnScreen: true })
            WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(HomeScreen.current!.pictures));
    }

    /// <summary>Invites a friend to a room of two, if the player can play online now.</summary>
    /// <param name="again">Whether both players first search for the opponents of their last match.</param>
    internal static void Invite(Pictures pictures, long friend, bool again) => OnlinePlay.Open(pictures, () => CustomGameManager.CreateRoom(
        new() { matcher = (int)BattleType.Unranked2x2, heroClientId = HeroesManager.instance.leader.clientId, again = again },
        created => created.SendInvite(friend, slotIndex: 1), ErrorExt.ShowToPlayer));

    /// <summary>
    /// Lets the player choose a partner again. Called when the friend hasn't come to the search for opponents, or has left before the match.
    /// Searching on would bring a random partner.
    /// </summary>
    internal static void ChooseAgain(Pictures pictures, long friend)
    {
        WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures))?.ShowFriends();
        if (FriendsManager.Find(friend) is { } missing)
            NotificationsManager.AddNew(new NotificationText(SenderInfo.Of(missing), "Notifications|NotBeside"));
    }

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    /// <summary>
    /// Whether urgent windows from the <see cref="PopupQueue"/> can open above this one. They can't while the player is ready, because the search for
    /// opponents can start at any moment.
    /// </summary>
    public override bool allowsUrgentPopups => room?.IsReady(room.userId) != true;

    public override WindowObject? GetNavigationDefault() => room != null ? heroes.ready : playWithFriend;

    public override void OnInit()
    {
        base.OnInit();
        playWithFriend.SetCallback(ShowFriends);
        playWithRandom.SetCallback(() => Begin(MatchRequests.PrepareMatching(BattleType.Unranked2x2)));
        heroes.back.SetCallback(CustomGameManager.DestroyCurrentRoom);
        heroes.ready.SetCallback(ToggleReady);
        listeners =
        [
            server.Subscribe<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer, news => isExpected = news.state == InvitationState.Accepted),
            server.Subscribe(MessageName.onDisconnect, OnConnectionLost),
        ];
        CustomGameManager.onRoomChanged += OnRoomChanged;
        this.Follow(SendHero, CallbackEventType.HeroChanged, CallbackEventType.HeroesChanged, CallbackEventType.BinDataChanged);
        Enter(CustomGameManager.GetRoom() is { isForTwo: true } current ? current : null);
    }

    /// <summary>Shows queued windows, such as the one for a new hero from the last battle.</summary>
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

    /// <param name="next">The room with the friend; null to let the player choose a partner.</param>
    internal void Enter(Room? next)
    {
        Forget();
        if (room != next) CloseWindowsAbove();
        wantsFriend |= next != null;
        room = next;
        friend = null;
        isExpected = false;
        announced = PlayerDeck.DescribeLeader();
        doors.active = room == null;
        heroes.active = room != null;
        background.enabled = room == null;
        friends.active = room == null && wantsFriend;
        title.SetText(room == null ? "Teams|Title" : "Teams|Together");
        if (room == null) return;
        room.onUpdate += Refresh;
        room.onDestroy += ErrorExt.ShowToPlayer;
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
        room.onDestroy -= ErrorExt.ShowToPlayer;
    }

    private void Invite(long friend) => Invite(pictures, friend, again: false);

    /// <summary>Shows the new room, or the choice of a partner if there is none. If the room isn't for two, the window closes.</summary>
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
            Begin(MatchRequests.PrepareWith(current.user.id, room.matchingResult.room!.again));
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

    /// <summary>
    /// Leaves the room, so that the player can choose a partner again. Called when the friend is gone or hasn't come. If the invitation wasn't
    /// accepted, <see cref="RoomInvitations"/> tells the player why.
    /// </summary>
    private void ChooseAgain(Matching.PlayerConnectionInfo missing, bool isAway)
    {
        LocalizationKey? news = isAway ? "Notifications|LineLost"
            : missing.user.id != 0 || isExpected ? "Notifications|NotBeside" : null;
        CustomGameManager.DestroyCurrentRoom();
        if (news is { } body) NotificationsManager.AddNew(new NotificationText(Introduce(missing), body));
    }

    private static SenderInfo Introduce(Matching.PlayerConnectionInfo seat) => seat is { user: { id: not 0 } user }
        ? new(user.id, seat.name, user.avatarIndex, user.avatarBorderIndex)
        : new(seat.owner, seat.name, seat.custom!.invitedAvatarIndex, seat.custom.invitedAvatarBorderIndex);

    /// <summary>Toggles whether the player is ready. A new card is introduced first, because the friend would have to wait for this later.</summary>
    private void ToggleReady()
        => NewCardIntroduction.ShowNew(pictures, HeroesManager.instance.leader, () => room?.SetReady(!room.IsReady(room.userId)));

    private void OnConnectionLost()
    {
        if (room == null) return;
        CustomGameManager.DestroyCurrentRoom();
        new Error { code = ErrorCode.TRANSPORT_ERROR }.ShowToPlayer();
    }

    private void ChooseHero() => WindowSystem.Show<RoomHeroScreen>(screen => screen.OnParametersPass(pictures, room!));

    /// <summary>Sends a changed hero or changed cards to the friend. After a change the player has to confirm again that they are ready.</summary>
    private void SendHero()
    {
        var choice = PlayerDeck.DescribeLeader();
        if (room == null || choice == announced) return;
        announced = choice;
        PendingDeckChanges.instance.RunAfterLast(() => room?.UpdateHero(HeroesManager.instance.leader.clientId));
    }

    private void Begin(Matching.Parameters parameters)
    {
        CloseWindowsAbove(); // the friend can become ready while the player is still choosing a hero
        Hide();
        OnlinePlay.Search(pictures, parameters);
    }
}
