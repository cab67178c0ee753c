using KX;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>Leads the player into rooms where they play with friends, and out again. They are in one room at most.</summary>
public sealed class CustomGameManager : BaseManager<CustomGameManager>
{
    /// <summary>Seconds for which somebody waits who wants into a room. Honest servers can take 20 while their database is away.</summary>
    private const float Patience = 30;

    /// <summary>Seconds for which the game covers all else when it leads the player into a room by itself.</summary>
    private const float TimeToReturn = 5;

    private readonly RoomDoor door = new(LineManager.instance.server);

    /// <summary>Ends the waiting when the server is silent.</summary>
    private Routine? patience;
    private Room? currentRoom;

    /// <summary>Raised when the player has come into a room, or isn't in one any more for whatever reason.</summary>
    public static event Action? onRoomChanged;

    public static bool IsInRoom() => instance.currentRoom != null;

    public static Room? GetRoom() => instance.currentRoom;

    /// <param name="parameters">What is chosen in the room from the beginning, such as the kind of match. All of it can be left open.</param>
    public static void CreateRoom(Matching.Parameters parameters, Action<Room> onRoomCreated, Action<Error> onFailed)
        => instance.Enter(instance.door.Create, parameters, onRoomCreated, onFailed);

    /// <param name="room">The room's number, or the name of somebody who is there.</param>
    /// <param name="watches">Whether the player only wants to see the matches there.</param>
    public static void JoinRoom(string room, bool watches, Action<Room> onRoomCreated, Action<Error> onFailed)
        => instance.Enter(instance.door.Join, new() { group = room, watches = watches }, onRoomCreated, onFailed);

    /// <summary>
    /// Leads the player back into a room without having been asked to. If that takes long they can do something else meanwhile, and then stay there.
    /// </summary>
    public static void ReturnToRoom(string room)
    {
        var isCovered = true;
        instance.Cover(Uncover, TimeToReturn);
        instance.door.Join(new() { group = room }, OnEntered, _ => Uncover());

        void OnEntered(Room entered)
        {
            var isWanted = isCovered || WindowSystem.Current is HomeScreen;
            Uncover();
            if (isWanted) instance.Follow(entered);
            else entered.Leave();
        }

        void Uncover()
        {
            if (isCovered) instance.Uncover();
            isCovered = false;
        }
    }

    /// <summary>Lets the player leave the room. The others stay.</summary>
    public static void DestroyCurrentRoom()
    {
        if (instance.currentRoom == null) return;
        instance.currentRoom.Leave();
        instance.Set(null);
    }

    protected override void OnDestroy() => onRoomChanged = null;

    private void Enter(Action<Matching.Parameters, Action<Room>, Action<Error>> goIn, Matching.Parameters wish, Action<Room> onEntered,
        Action<Error> onFailed)
    {
        DestroyCurrentRoom();
        Cover(door.GiveUp, Patience);
        goIn(wish, room =>
        {
            Uncover();
            Follow(room);
            onEntered(room);
        }, error =>
        {
            Uncover();
            onFailed(error);
        });
    }

    private void Cover(Action onSilence, float seconds)
    {
        Loader.Show();
        patience?.Stop();
        patience = Coroutines.RunWaitSeconds(onSilence, seconds, this);
    }

    private void Uncover()
    {
        patience?.Stop();
        Loader.Hide();
    }

    private void Follow(Room room)
    {
        Neighbours.Translate(room.matchingResult);
        room.onUpdate += () => Neighbours.Translate(room.matchingResult);
        room.onBattle += Neighbours.Translate;
        room.onDestroy += _ =>
        {
            if (currentRoom == room) Set(null);
        };
        Set(room);
    }

    private void Set(Room? room)
    {
        currentRoom = room;
        onRoomChanged?.Invoke();
    }
}
