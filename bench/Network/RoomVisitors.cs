using System.Globalization;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.ServerApi;

namespace Bench;

/// <summary>
/// Groups of four friends in rooms. Every two seconds, each friend changes something in the room, and then writes a chat line or changes their online
/// status.
/// </summary>
internal sealed class RoomVisitors : IDisposable
{
    public const int InEach = 4;

    private const int FourSeats = 8, Pause = 2000, FrameTime = 20;

    /// <summary>One of this many chat lines is for the public chat, since the server accepts only four lines per second there.</summary>
    private const int LinesForFriends = 80;

    private readonly Visitor[] all;
    private volatile bool isOver;

    public RoomVisitors(MatchAddress[] addresses)
    {
        all = [.. addresses.Select((address, i) => new Visitor(address, i, i * Pause / addresses.Length))];
        for (var i = 0; i < all.Length; i++) all[i].host = all[i / InEach * InEach];
        new Thread(Live) { IsBackground = true }.Start();
    }

    /// <summary>How many people are in a room.</summary>
    public int count => all.Count(visitor => visitor.room != null);

    /// <summary>How many updates of rooms all people together have received.</summary>
    public int newsCount => all.Sum(visitor => visitor.newsCount);

    /// <summary>How many chat lines all people together have received.</summary>
    public int linesCount => all.Sum(visitor => visitor.linesCount);

    /// <summary>How many times all people together were notified of a friend's online status.</summary>
    public int statesCount => all.Sum(visitor => visitor.statesCount);

    public void Dispose() => isOver = true;

    private void Live()
    {
        while (!isOver)
        {
            foreach (var visitor in all) visitor.Update();
            Thread.Sleep(FrameTime);
        }
        foreach (var visitor in all) visitor.connection.Disconnect();
    }

    private sealed class Visitor
    {
        public readonly MultiplayerManager connection = new(new TcpConnector(), TimeProvider.System.GetMonotonicTime);
        private readonly RoomClient roomClient;
        private readonly int number;
        private long nextPress;
        private int presses;

        public Visitor(MatchAddress address, int number, long delay)
        {
            (roomClient, this.number) = (new(connection), number);
            connection.Subscribe(MessageName.OnMsg, () => linesCount++);
            connection.Subscribe(MessageName.OnStateList, () => statesCount++);
            nextPress = TimeProvider.System.GetMonotonicTime() + Pause + delay;
            connection.Connect(address);
        }

        public Visitor? host { get; set; }

        public Room? room { get; private set; }

        public int newsCount { get; private set; }

        public int linesCount { get; private set; }

        public int statesCount { get; private set; }

        public void Update()
        {
            connection.Update(battleTick: null);
            if (TimeProvider.System.GetMonotonicTime() < nextPress) return;
            nextPress += Pause;
            if (room != null)
            {
                Press(presses);
                if (presses % 2 == 0) Talk(presses / 2);
                else
                    connection.Send(MessageName.SetState,
                        new ChatSetState { state = (byte)(presses % 4 == 1 ? OnlineState.OnlineAndAway : OnlineState.Online) });
                presses++;
            }
            else if (host == this) roomClient.Create(new() { mapId = FourSeats }, Enter, _ => { });
            else if (host!.room is { } open) roomClient.Join(new() { group = open.id }, Enter, _ => { });
        }

        private void Enter(Room entered)
        {
            room = entered;
            room.onUpdate += () => newsCount++;
            connection.Send(MessageName.GetHistory, new GetHistory { room = ChatRoomName.Common, historyCount = 50 });
        }

        private void Press(int press)
        {
            if (host != this) room!.SetReady(press % 2 == 0);
            else if (press % 2 == 0) room!.UpdateSpecialParameters(new() { manualMorale = press % 4 == 0 });
            else room!.SwitchSlots(press % InEach, (press + 1) % InEach);
        }

        private void Talk(int count)
        {
            var isForAll = (number + count) % LinesForFriends == 0;
            var where = isForAll ? ChatRoomName.Common : ChatRoomName.OfRoom(long.Parse(room!.id, CultureInfo.InvariantCulture));
            connection.Send(MessageName.OnMsg,
                new ChatMsg { room = where, mark = count + 1, msg = $"Two Fords again? That would be the {count}th time" });
        }
    }
}
