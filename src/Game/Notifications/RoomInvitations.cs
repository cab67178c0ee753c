using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.MapEditor;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Notifications;

/// <summary>Sends and receives invitations to rooms, and notifies the player about answers and rematches.</summary>
public sealed class RoomInvitations : BaseManager<RoomInvitations>
{
    /// <summary>The time until which players wait for a rematch, by player id, in <see cref="Frame.RealTime"/>.</summary>
    private readonly Dictionary<long, double> rematches = [];

    /// <summary>
    /// Invites someone to the player's room. If the player isn't in a room, or is in a room for a team of two, creates a new one first.
    /// </summary>
    public static void Invite(long userId)
    {
        if (CustomGameManager.GetRoom() is { isForTwo: false } room) Invite(room, userId);
        else OpenRoom(created => Invite(created, userId));
    }

    /// <summary>Creates a room on a small map with seats for all local players and, if possible, at least one more.</summary>
    public static void OpenRoom(Action<Room> onOpened)
    {
        var people = 1 + LocalPlayers.guests.Count;
        var map = DatabaseManager.GetFiltered<MapHeader>(map => map is { isForFreePlay: true, multiplayer: true } && !EditorLauncher.IsOwn(map))
            .Where(map => map.maxLocalPlayers >= people)
            .OrderBy(map => (map.maxLocalPlayers == people, map.maxLocalPlayers, map.mapId)).FirstOrDefault();
        var hero = HeroesManager.instance.leader.clientId;
        CustomGameManager.CreateRoom(new() { mapId = map?.mapId ?? 0, heroClientId = hero }, onOpened, ErrorExt.ShowToPlayer);
    }

    /// <summary>The number of players from the last match who are waiting for a rematch.</summary>
    public int CountRematches() => rematches.Values.Count(end => Frame.RealTime < end);

    public override void OnCreate()
    {
        var server = MatchConnectionManager.instance.server;
        server.Subscribe<NotifyGameRequestTO>(MessageName.OnNotifyGameRequest, request => Add(request, watches: false));
        server.Subscribe<NotifyGameRequestTO>(MessageName.OnNotifySpectatorInvite, request => Add(request, watches: true));
        server.Subscribe<NotifyRemoveRTO>(MessageName.OnNotifyRemove, end => Remove(end.reqId));
        server.Subscribe<NotifyGameAnswerTO>(MessageName.OnNotifyGameAnswer, ShowAnswer);
        server.Subscribe<Matching.UserInfo>(MessageName.onWantsAgain, NotifyRematch);
    }

    /// <summary>Invites somebody to the first free seat, or to watch if there is none or the player isn't the host.</summary>
    private static void Invite(Room room, long userId)
    {
        if (room.IsHost() && room.FindFreeSlot() is >= 0 and var slot) room.SendInvite(userId, slot);
        else room.InviteToWatch(userId);
    }

    /// <summary>Adds an invitation, or replaces it if the server sends it again.</summary>
    private static void Add(NotifyGameRequestTO request, bool watches)
    {
        Remove(request.id);
        NotificationsManager.AddNew(new NotificationGameRequest(request, watches));
    }

    private static void Remove(long id)
        => NotificationsManager.Remove(notification => notification is NotificationGameRequest request && request.id == id);

    /// <summary>Announces that another player wants a rematch, unless this player has already left the match and its result.</summary>
    private void NotifyRematch(Matching.UserInfo person)
    {
        if (!WindowSystem.IsOpen<MatchScreen>()) return;
        rematches[person.id] = Frame.RealTime + MatchPreparation.LongestSearch;
        NotificationsManager.AddNew(new NotificationRematch(new(person.id, person.name, person.avatarIndex, person.avatarBorderIndex)));
    }

    /// <summary>
    /// Tells the player why another person hasn't accepted their invitation. If that person had invited the player first, the player joins that
    /// person's room instead.
    /// </summary>
    private static void ShowAnswer(NotifyGameAnswerTO answer)
    {
        if (answer.state == InvitationState.Mutual && CustomGameManager.GetRoom()?.TakeOwnInvitation(answer.userId) == true)
            CustomGameManager.JoinRoom($"{answer.roomId}", watches: false, _ => { }, ErrorExt.ShowToPlayer);
        string? news = answer.state switch
        {
            InvitationState.Fighting => "Notifications|Fighting",
            InvitationState.Declined => "Notifications|Declined",
            InvitationState.Unanswered => "Notifications|Unanswered",
            InvitationState.Away => "Notifications|Away",
            InvitationState.JustDeclined => "Notifications|JustDeclined",
            InvitationState.Refused => "Notifications|Refused",
            _ => null,
        };
        if (news is { } body)
            NotificationsManager.AddNew(new NotificationText(new(answer.userId, answer.name ?? "", answer.avatar, answer.border), body));
    }
}

/// <summary>Announces that a player from the last match wants a rematch.</summary>
internal sealed class NotificationRematch(SenderInfo sender) : NotificationText(sender, "Notifications|WantsAgain")
{
    private const double LongestRead = 8;

    private readonly double end = Frame.RealTime + MatchPreparation.LongestSearch;

    public override float timeToRead => (float)Math.Clamp(end - Frame.RealTime, 0, LongestRead);
}
