using KX;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Online;

/// <summary>Lets the player create, enter and leave rooms, in which people arrange matches. A player can be in only one room.</summary>
public sealed class CustomGameManager : BaseManager<CustomGameManager>
{
    /// <summary>Seconds after which an attempt to enter a room fails if the server hasn't answered.</summary>
    private const float AnswerTimeout = 30;

    /// <summary>
    /// The longest time in seconds for which the loading screen covers the game while the player is returned to a room automatically.
    /// </summary>
    private const float TimeToReturn = 5;

    private readonly RoomClient roomClient = new(MatchConnectionManager.instance.server);

    /// <summary>Ends the wait if the server doesn't answer in time.</summary>
    private Routine? timeout;
    private Room? currentRoom;

    /// <summary>Raised when the player has entered or left a room, for whatever reason.</summary>
    public static event Action? onRoomChanged;

    public static bool IsInRoom() => instance.currentRoom != null;

    public static Room? GetRoom() => instance.currentRoom;

    /// <param name="parameters">The settings of the new room, such as its first map, and the player's hero.</param>
    public static void CreateRoom(Matching.Parameters parameters, Action<Room> onRoomCreated, Action<Error> onFailed)
        => instance.Enter(instance.roomClient.Create, parameters, onRoomCreated, onFailed);

    /// <param name="room">The room's id, or the name of a player in the room.</param>
    /// <param name="watches">Whether the player only wants to watch the matches in the room.</param>
    public static void JoinRoom(string room, bool watches, Action<Room> onRoomCreated, Action<Error> onFailed)
        => instance.Enter(instance.roomClient.Join, new() { group = room, watches = watches }, onRoomCreated, onFailed);

    /// <summary>
    /// Returns the player to a room that has kept their seat. The loading screen covers the game for at most <see cref="TimeToReturn"/>. After that,
    /// the player enters the room only if they are still in the main menu.
    /// </summary>
    public static void ReturnToRoom(string room)
    {
        var isCovered = true;
        instance.StartWaiting(StopWaiting, TimeToReturn);
        instance.roomClient.Join(new() { group = room }, OnEntered, _ => StopWaiting());

        void OnEntered(Room entered)
        {
            var isWanted = isCovered || WindowSystem.Current is HomeScreen;
            StopWaiting();
            if (isWanted) instance.Follow(entered);
            else entered.Leave();
        }

        void StopWaiting()
        {
            if (isCovered) instance.StopWaiting();
            isCovered = false;
        }
    }

    /// <summary>Makes the player leave the room. The other players stay in it.</summary>
    public static void DestroyCurrentRoom()
    {
        if (instance.currentRoom == null) return;
        instance.currentRoom.Leave();
        instance.Set(null);
    }

    protected override void OnDestroy() => onRoomChanged = null;

    private void Enter(Action<Matching.Parameters, Action<Room>, Action<Error>> goIn, Matching.Parameters parameters, Action<Room> onEntered,
        Action<Error> onFailed)
    {
        DestroyCurrentRoom();
        StartWaiting(roomClient.TimeOut, AnswerTimeout);
        goIn(parameters, room =>
        {
            StopWaiting();
            Follow(room);
            onEntered(room);
        }, error =>
        {
            StopWaiting();
            onFailed(error);
        });
    }

    private void StartWaiting(Action onTimeout, float seconds)
    {
        Loader.Show();
        timeout?.Stop();
        timeout = Coroutines.RunWaitSeconds(onTimeout, seconds, this);
    }

    private void StopWaiting()
    {
        timeout?.Stop();
        Loader.Hide();
    }

    private void Follow(Room room)
    {
        BotFriends.Translate(room.matchingResult);
        room.onUpdate += () => BotFriends.Translate(room.matchingResult);
        room.onBattle += BotFriends.Translate;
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
