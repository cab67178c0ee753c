using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>Leads the player into rooms where they play with friends, and out again. They are in one at most.</summary>
public sealed class CustomGameManager : BaseManager<CustomGameManager>
{
    private readonly RoomDoor door = new(LineManager.instance.server);
    private Room? currentRoom;

    /// <summary>The player has come into a room or isn't in one any more, whyever.</summary>
    public static event Action? onRoomChanged;

    public static bool IsInRoom() => instance.currentRoom != null;

    public static Room? GetRoom() => instance.currentRoom;

    /// <param name="parameters">Which map the room shall begin with, if any.</param>
    public static void CreateRoom(Matching.Parameters parameters, Action<Room> onRoomCreated, Action<Error> onFailed)
    {
        DestroyCurrentRoom();
        Loader.Show();
        instance.door.Create(parameters, room => instance.Enter(room, onRoomCreated), error => Refuse(error, onFailed));
    }

    /// <param name="room">Its number, or the name of somebody who is there.</param>
    /// <param name="watches">The player only wants to see the matches there.</param>
    public static void JoinRoom(string room, bool watches, Action<Room> onRoomCreated, Action<Error> onFailed)
    {
        DestroyCurrentRoom();
        Loader.Show();
        instance.door.Join(new() { group = room, watches = watches }, room => instance.Enter(room, onRoomCreated),
            error => Refuse(error, onFailed));
    }

    /// <summary>The player leaves. The others stay.</summary>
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

    /// <summary>They are there as soon as the server has told how it stands in the room.</summary>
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
