/*
 * Keeps a list of rooms to join up to date and offers other ways into a room. Open first picks the
 * right screen: the offline alternatives, the room the player is already in, or this list. While
 * the screen is active, Update asks the server for open rooms every five seconds and passes the
 * answer to Show, which rebuilds the list with friends' rooms on top. AskForNumber leads to a room
 * through a typed number or a share link instead.
 */
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>Friends' rooms and open rooms to join, and a button to create one.</summary>
public sealed partial class RoomsScreen : Container
{
    /// <summary>Seconds between updates of the list.</summary>
    private const double Period = 5;

    private Pictures pictures = null!;
    /// <summary>
    /// The real time from which the next request may be sent. It starts at zero, so the first
    /// active Update loads at once.
    /// </summary>
    private double nextLoad;

    public static void Open(Pictures pictures) => OnlinePlay.LeaveLastMatch(pictures, () =>
    {
        if (OfflineManager.IsOfflineMode()) OfflineAlternatives.Show(pictures);
        else if (CustomGameManager.IsInRoom()) CustomRoomScreen.Open();
        else WindowSystem.Show<RoomsScreen>(screen => screen.OnParametersPass(pictures));
    });

    public void OnParametersPass(Pictures pictures) => this.pictures = pictures;

    public override WindowObject? GetNavigationDefault() => own;

    public override void OnInit()
    {
        base.OnInit();
        own.SetCallback(() => CustomRoomScreen.Open());
        number.SetCallback(AskForNumber);
        own.SetInfo(new() { clientId = BattleModesManager.GetInfo(VL2.Managers.Multiplayer.BattleType.Custom)!.clientId, isActive = true },
            isChosen: false);
        // Friends' rooms come from the friends list, so they can be shown before the server has
        // answered.
        Show([]);
    }

    /// <param name="open">The rooms that are open to the player.</param>
    internal void Show(OpenRoomsTO.RoomTO[] open)
    {
        UserProfile[] friends = [.. FriendsManager.GetList().Where(friend => friend is { isFriend: true, openRoom: not 0 })];
        // Leaves out rooms that already appear through a friend, so that none is listed twice.
        open = Array.FindAll(open, room => !Array.Exists(friends, friend => friend.openRoom == room.roomId));
        rooms.BeginLoad();
        // Friends in the same room share one button. If two friends are in room 17, they make one
        // entry, and room 17 is gone from the open rooms.
        foreach (var together in friends.GroupBy(friend => friend.openRoom)) rooms.AddItem<JoinRoomButtonComponent>().SetInfo([.. together]);
        foreach (var room in open) rooms.AddItem<JoinRoomButtonComponent>().SetInfo(pictures, room);
        rooms.EndLoad();
        nobody.active = rooms.Count == 0;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (activeState != ActiveState.Active) return;
        if (OfflineManager.IsOfflineMode())
        {
            Hide(); // without the server there are no rooms
            OfflineAlternatives.Show(pictures);
            return;
        }
        if (Frame.RealTime < nextLoad) return;
        // Set before the request is sent, not when it is answered; otherwise each frame spent
        // waiting would send another one. A failed request is repeated after the same period.
        nextLoad = Frame.RealTime + Period;
        NetworkManager.GetOpenRooms(response =>
        {
            // The answer may arrive after the screen was destroyed. One without data leaves the
            // current list as it is.
            if (!IsDestroyed && response.data is { } data) Show(data.rooms);
        });
    }

    private void AskForNumber() => WindowSystem.Show<InputFieldScreen>(prompt =>
    {
        prompt.OnParametersPass(Localization.Get("Rooms|NumberText"), Localization.Get("Rooms|Number"));
        prompt.SetCallback((written, close) =>
        {
            close();
            // A share link is tried first. Otherwise text that begins with a digit is reduced to
            // its digits, so "482 913 650" becomes "482913650", and other text is only trimmed.
            // FirstOrDefault keeps the test from failing on empty text.
            if (ShareLink.Read(written) != null) HomeScreen.current!.Follow(written);
            else CustomRoomScreen.Join(char.IsDigit(written.Trim().FirstOrDefault()) ? string.Concat(written.Where(char.IsDigit)) : written.Trim());
        });
    });
}
