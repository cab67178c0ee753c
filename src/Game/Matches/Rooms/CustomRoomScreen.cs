using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Notifications;
using VL2.Online;
using VL2.People;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Popups;
using VL2.Views;

namespace VL2.Matches;

/// <summary>
/// The window of a room in which people prepare a match. It stays open below the match, so that the players return to it afterwards.
/// </summary>
public sealed partial class CustomRoomScreen : Container
{
    private static readonly ConfirmationPopupSourceInfo leaving = new()
    {
        header = "Room|Leave", text = "Room|LeaveText", buttonOk = "Sofa|Leave", buttonCancel = "Room|Stay",
    };

    private Pictures pictures = null!;
    private Room room = null!;
    private MapHeader map = null!;

    /// <summary>Describes what the picture shows now. The picture is painted again only when this changes.</summary>
    private object? shownLand;

    /// <summary>Identifies the player's hero and cards, to notice when they change.</summary>
    private string told = "";

    /// <summary>Shows the player's current room, or creates one.</summary>
    public static void Open()
    {
        if (CustomGameManager.IsInRoom()) ShowCurrent();
        else RoomInvitations.OpenRoom(_ => { });
    }

    /// <param name="room">The number of the room, or the name of a player in it.</param>
    /// <param name="watches">Whether the player joins only as a spectator.</param>
    public static void Join(string room, bool watches = false) => CustomGameManager.JoinRoom(room, watches, _ => { }, ErrorExt.ShowToPlayer);

    /// <summary>Joins a room to which a link leads. If the player is in another room with other people, asks for confirmation first.</summary>
    public static void ChangeTo(string room)
    {
        var current = CustomGameManager.GetRoom();
        if (current?.id == room) ShowCurrent();
        else if (current is { hasOthers: true })
            WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(leaving, () => Join(room)));
        else Join(room);
    }

    /// <summary>Shows the player's current room.</summary>
    public static void ShowCurrent()
    {
        if (CustomGameManager.GetRoom() is { isForTwo: true }) Match2x2PopupScreen.ShowCurrent();
        else if (CustomGameManager.GetRoom() is { } room && WindowSystem.Find<CustomRoomScreen>()?.room != room)
            WindowSystem.Show<CustomRoomScreen>(screen => screen.OnParametersPass(HomeScreen.current!.pictures, room));
    }

    public void OnParametersPass(Pictures pictures, Room room) => (this.pictures, this.room) = (pictures, room);

    public override bool IsControlledBy(Pad pad) => localPlayers.IsControlledBy(pad);

    public override WindowObject? GetNavigationDefault() => ready;

    public override void OnInit()
    {
        base.OnInit();
        room.onUpdate += Refresh;
        room.onDestroy += ErrorExt.ShowToPlayer;
        CustomGameManager.onRoomChanged += OnRoomChanged;
        room.onBattle += BeginBattle;
        settings.active = false; // until the map is loaded, which can fail
        ready.SetCallback(PressReady);
        localPlayers.Changed += SendGuests;
        told = PlayerDeck.DescribeLeader();
        this.Follow(SendHero, CallbackEventType.HeroChanged, CallbackEventType.HeroesChanged, CallbackEventType.BinDataChanged);
        Refresh();
    }

    /// <summary>Shows changes in the room that weren't shown while a match was open.</summary>
    public override void OnWindowActive()
    {
        base.OnWindowActive();
        Refresh();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (CustomGameManager.GetRoom() == room) CustomGameManager.DestroyCurrentRoom();
    }

    /// <summary>Marks the player as ready when they return from a match and want another one.</summary>
    internal void PlayAgain() => room.SetReady(true);

    protected override void OnDestroyed()
    {
        room.onUpdate -= Refresh;
        room.onDestroy -= ErrorExt.ShowToPlayer;
        CustomGameManager.onRoomChanged -= OnRoomChanged;
        room.onBattle -= BeginBattle;
        base.OnDestroyed();
    }

    private void Refresh()
    {
        var match = room.matchingResult;
        page.title.SetText(() => Localization.Get("Room|Title", room.hostName));
        roomNumber.SetInfo(room);
        spectators.SetInfo(room);
        // Updating the room also sets the player colours, which would change those of an open match.
        if (WindowSystem.IsOpen<MatchScreen>() || !MapDownloader.IsDone(match.pack, RefreshIfHere)
            || DatabaseManager.instance.matches.FindMap(match.mapId, match.pack) is not { } found) return;
        map = found;
        LocalPlayerSeat.SetPerspective(map, match);
        seats.SetInfo(map, room, PressSeat);
        settings.active = true;
        settings.SetInfo(room, map);
        ready.SetInfo(room);
        ShowLand(match.winMode, RoomSettingsComponent.GetLook(room, map));
        RemoveLeavingGuests();
        var places = room.CountPlacesHere(map);
        var isMore = places > localPlayers.places;
        localPlayers.places = places;
        var canSetReady = places > 1 && ready.pressAction == ReadyButtonComponent.PressAction.Ready && !room.IsReady(room.userId);
        localPlayers.onAllReady = canSetReady ? () => room.SetReady(true) : null;
        if (isMore) SendGuests();
    }

    /// <summary>Tells the server the heroes of the guests at this machine, and requests seats for guests without one.</summary>
    private void SendGuests() => room.SetGuests([.. LocalPlayers.guests.Select(guest => guest.hero.clientId)]);

    /// <summary>Removes guests at this machine who have lost their seats in the room.</summary>
    private void RemoveLeavingGuests()
    {
        LocalGuest[] leaving = [.. room.removedGuests.Select(channel => LocalPlayers.guests.ElementAtOrDefault(channel - 1)).OfType<LocalGuest>()];
        foreach (var guest in leaving) LocalPlayers.Leave(guest);
        if (leaving.Length > 0) SendGuests();
    }

    private void RefreshIfHere()
    {
        if (Exists(this)) Refresh();
    }

    private void ShowLand(ModType winMode, BattleStartParameters look)
    {
        var land = (map, winMode, look, SideColors.own, SideColors.ally);
        if (land.Equals(shownLand)) return;
        shownLand = land;
        picture.SetMap(pictures, map, winMode, look, atOnce: true);
    }

    /// <summary>
    /// Updates the player's hero in the room if the hero, cards or skin have changed. Otherwise nothing is sent, because after each update the player
    /// has to confirm again that they are ready.
    /// </summary>
    private void SendHero()
    {
        var (hero, choice) = (HeroesManager.instance.leader, PlayerDeck.DescribeLeader());
        var isNew = choice != told;
        told = choice;
        if (Array.Find(room.slots, slot => slot.user.id == room.userId) is { } own && (isNew || HeroLook.Of(own.user.hero) != hero.GetLook()))
            PendingDeckChanges.instance.RunAfterLast(() => room.UpdateHero(hero.clientId));
    }

    internal void PressSeat(int index)
    {
        var slot = room.slots[index];
        if (slot.user.id == room.userId) ChooseHero();
        else if (!room.IsHost() && slot.user.id == 0) room.MoveToSlot(room.userId, index);
        else if (!room.IsHost() && !LocalPlayerIds.IsLocal(slot.user.id)) ProfilePopupScreen.Open(slot.user.id);
        else if (slot.isFree) WindowSystem.Show<CustomSlotInviteScreen>(screen => screen.OnParametersPass(room, index, localPlayers));
        else WindowSystem.Show<RoomMemberScreen>(screen => screen.OnParametersPass(room, slot.owner));
    }

    private void ChooseHero() => WindowSystem.Show<RoomHeroScreen>(screen => screen.OnParametersPass(pictures, room));

    private void PressReady()
    {
        if (ready.pressAction == ReadyButtonComponent.PressAction.ToHero) ChooseHero();
        else if (ready.pressAction == ReadyButtonComponent.PressAction.ToMatch)
            OnlinePlay.Watch(pictures, new() { roomId = room.matchingResult.room!.matchId });
        else if (ready.pressAction != ReadyButtonComponent.PressAction.BackToMatch) room.SetReady(!room.IsReady(room.userId));
        else if (MatchConnectionManager.instance.ongoingMatch is { } match)
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, match));
    }

    private void BeginBattle(Matching.Result match)
    {
        foreach (var window in WindowSystem.Windows.SkipWhile(window => window != this).Skip(1).Where(window => !window.isOverlay).ToArray())
            window.HideAtOnce();
        WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, MatchSearch.Enter(pictures, match)));
    }

    /// <summary>Leaves the room. If other people are in it, asks the player for confirmation first.</summary>
    private void AskToLeave()
    {
        if (room.hasOthers) WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(leaving, () => Hide()));
        else Hide();
    }

    /// <summary>Closes the window when the player is no longer in the room.</summary>
    private void OnRoomChanged()
    {
        if (CustomGameManager.GetRoom() == room || !isOnScreen) return;
        foreach (var window in FindOwnWindows()) window?.Hide();
        Hide();
    }

    /// <summary>The windows to close when the player is no longer in the room. An element is null if its window isn't open.</summary>
    private static LayoutWindow?[] FindOwnWindows() =>
    [
        WindowSystem.Find<MatchOptionsScreen>(), WindowSystem.Find<MapsChooserScreen>(), WindowSystem.Find<CustomSlotInviteScreen>(),
        WindowSystem.Find<RoomMemberScreen>(), WindowSystem.Find<SpectatorInviteScreen>(), WindowSystem.Find<RoomHeroScreen>(),
    ];
}
