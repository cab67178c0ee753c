using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Leads the player into rooms where they play with friends, and out again. They are in one room at most.</summary>
public sealed class CustomGameManager : BaseManager<CustomGameManager>
{
    private readonly RoomDoor door = new(LineManager.instance.server);
    private Room? currentRoom;

    /// <summary>Raised when the player has come into a room, or isn't in one any more for whatever reason.</summary>
    public static event Action? onRoomChanged;

    public static bool IsInRoom() => instance.currentRoom != null;

    public static Room? GetRoom() => instance.currentRoom;

    /// <param name="parameters">What is chosen in the room from the beginning, such as the kind of match. All of it can be left open.</param>
    public static void CreateRoom(Matching.Parameters parameters, Action<Room> onRoomCreated, Action<Error> onFailed)
    {
        DestroyCurrentRoom();
        Loader.Show();
        instance.door.Create(parameters, room => instance.Enter(room, onRoomCreated), error => Refuse(error, onFailed));
    }

    /// <param name="room">The room's number, or the name of somebody who is there.</param>
    /// <param name="watches">Whether the player only wants to see the matches there.</param>
    public static void JoinRoom(string room, bool watches, Action<Room> onRoomCreated, Action<Error> onFailed)
    {
        DestroyCurrentRoom();
        Loader.Show();
        instance.door.Join(new() { group = room, watches = watches }, room => instance.Enter(room, onRoomCreated),
            error => Refuse(error, onFailed));
    }

    /// <summary>Lets the player leave the room. The others stay.</summary>
    public static void DestroyCurrentRoom()
    {
        if (instance.currentRoom == null) return;
        instance.currentRoom.Leave();
        instance.Set(null);
    }

    protected override void OnDestroy() => onRoomChanged = null;

    private static void Refuse(Error error, Action<Error> onFailed)
    {
        Loader.Hide();
        onFailed(error);
    }

    /// <summary>Follows a room that the player enters. They are there as soon as the server has told how it stands in the room.</summary>
    private void Enter(Room room, Action<Room> onEntered)
    {
        Loader.Hide();
        room.onUpdate += () => Neighbours.Translate(room.matchingResult);
        room.onBattle += Neighbours.Translate;
        room.onUpdate += OnFirstUpdate;
        room.onDestroy += _ =>
        {
            if (currentRoom == room) Set(null);
        };

        void OnFirstUpdate()
        {
            room.onUpdate -= OnFirstUpdate;
            Set(room);
            onEntered(room);
        }
    }

    private void Set(Room? room)
    {
        currentRoom = room;
        onRoomChanged?.Invoke();
    }
}
