using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Managers.Rooms;

/// <summary>Creates and enters rooms. Only the last request counts: a new one replaces it.</summary>
public sealed class RoomClient
{
    private readonly MultiplayerManager connection;

    /// <summary>The requests that the server hasn't answered yet, in the order in which they were sent.</summary>
    private readonly Queue<RoomRequest> unanswered = new();

    /// <summary>The current request.</summary>
    private RoomRequest? roomRequest;

    public RoomClient(MultiplayerManager connection)
    {
        this.connection = connection;
        connection.Subscribe<Matching.CustomJoined>(MessageName.onCustomJoin, OnJoined);
        connection.Subscribe<ResponseData<ModelTO>>(MessageName.onCustomJoinFailed, OnRefused);
        connection.Subscribe(MessageName.Connected, Resend);
        connection.Subscribe(MessageName.onDisconnect, () => End(ErrorCode.TRANSPORT_ERROR));
    }

    public void Create(Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
        => Enter(new(MessageName.CustomCreate, parameters, onEntered, onFailed));

    /// <param name="parameters">Their <see cref="Matching.Parameters.group"/> contains the number of the room, or the name of a player in it.</param>
    public void Join(Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
        => Enter(new(MessageName.CustomJoin, parameters, onEntered, onFailed));

    /// <summary>Gives up the current request after a timeout. If the server accepts it later, the player leaves the room at once.</summary>
    public void TimeOut() => End(ErrorCode.TIMEOUT);

    private void Enter(RoomRequest next)
    {
        roomRequest?.room?.Leave();
        roomRequest = next;
        next.parameters.exact = RulesHash.Current;
        if (connection.isAccepted) Ask(next);
        else End(ErrorCode.TRANSPORT_ERROR);
    }

    private void Ask(RoomRequest asking)
    {
        unanswered.Enqueue(asking);
        connection.Send(asking.message, asking.parameters);
    }

    /// <summary>Sends the request again. The client may be on another server, which doesn't know the earlier requests.</summary>
    private void Resend()
    {
        unanswered.Clear();
        if (roomRequest is { room: null }) Ask(roomRequest);
    }

    private void OnJoined(Matching.CustomJoined joined)
    {
        if (!unanswered.TryDequeue(out var answered)) return; // the player has returned to their room, so no new Room is needed
        if (answered == roomRequest) Await(roomRequest, new(connection, joined));
        else if (unanswered.Count == 0) connection.Send(MessageName.CustomLeave);
    }

    /// <summary>Waits until the server has sent the state of the room. Only then is the player in it.</summary>
    private void Await(RoomRequest entering, Room room)
    {
        entering.room = room;
        room.onUpdate += Enter;
        room.onDestroy += Fail;

        void Enter()
        {
            room.onUpdate -= Enter;
            room.onDestroy -= Fail;
            roomRequest = null;
            entering.onEntered(room);
        }
    }

    private void OnRefused(ResponseData<ModelTO> answer)
    {
        if (unanswered.TryDequeue(out var answered) && answered == roomRequest) Fail(answer.error ?? new());
    }

    private void End(ErrorCode reason)
    {
        roomRequest?.room?.Leave();
        Fail(new() { code = reason });
    }

    private void Fail(Error reason)
    {
        var failed = roomRequest;
        roomRequest = null;
        failed?.onFailed(reason);
    }

    private sealed record RoomRequest(string message, Matching.Parameters parameters, Action<Room> onEntered, Action<Error> onFailed)
    {
        /// <summary>Set when the server has accepted the player.</summary>
        public Room? room { get; set; }
    }
}
