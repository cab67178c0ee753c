/*
 * Keeps groups of four people in rooms and lets them change something there again and again, while
 * counting the updates that reach them. A single background thread updates all of them in turn:
 * the first of each group creates a room, the others join it once it exists, and from then on each
 * presses something at a fixed interval. Dispose only sets a flag; the thread sees it after its
 * current pass and closes the connections itself.
 */
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;

namespace Bench;

/// <summary>People who sit together in rooms by fours, and can't agree on what to play: each of them presses something every other second.</summary>
internal sealed class RoomVisitors : IDisposable
{
    private const int InEach = 4, FourSeats = 8, Pause = 2000, FrameTime = 20;

    private readonly Person[] all;
    private volatile bool isOver;

    public RoomVisitors(MatchAddress[] addresses)
    {
        // Spreads the presses evenly over one pause: with 1000 people they are 2 ms apart, from 0
        // to 1998 ms.
        all = [.. addresses.Select((address, i) => new Person(address, i * Pause / addresses.Length))];
        // Rounds down to the first of each four: people 4 to 7 get person 4, who is thus their own
        // host. This has to be done before the thread starts, since Update relies on it.
        for (var i = 0; i < all.Length; i++) all[i].host = all[i / InEach * InEach];
        new Thread(Live) { IsBackground = true }.Start();
    }

    /// <summary>So many are in a room.</summary>
    public int count => all.Count(person => person.room != null);

    /// <summary>How often one of them has seen something new since they came.</summary>
    public int newsCount => all.Sum(person => person.newsCount);

    public void Dispose() => isOver = true;

    private void Live()
    {
        while (!isOver)
        {
            foreach (var person in all) person.Update();
            Thread.Sleep(FrameTime);
        }
        foreach (var person in all) person.line.Disconnect();
    }

    private sealed class Person
    {
        public readonly MultiplayerManager line = new(new TcpConnector(), TcpConnector.GetCurrentMilliseconds);
        private readonly RoomDoor door;
        private long nextPress;
        private int presses;

        public Person(MatchAddress address, long delay)
        {
            door = new(line);
            nextPress = TcpConnector.GetCurrentMilliseconds() + Pause + delay;
            line.Connect(address);
        }

        public Person? host { get; set; }

        public Room? room { get; private set; }

        public int newsCount { get; private set; }

        public void Update()
        {
            // Comes before the check of the time, so that messages are handled in every pass and
            // not only when a press is due.
            line.Update(battleTick: null);
            if (TcpConnector.GetCurrentMilliseconds() < nextPress) return;
            // Counts from the planned time and not from now, so a late pass doesn't shift the
            // rhythm.
            nextPress += Pause;
            // Presses are counted only inside a room. Until then, each due time is used for
            // another try to create or join one.
            if (room != null) Press(presses++);
            else if (host == this) door.Create(new() { mapId = FourSeats }, Enter, _ => { });
            else if (host!.room is { } open) door.Join(new() { group = open.id }, Enter, _ => { });
        }

        private void Enter(Room entered)
        {
            room = entered;
            room.onUpdate += () => newsCount++;
        }

        private void Press(int press)
        {
            // Guests switch between ready and not ready. The host repeats four steps: manual
            // morale on, slots 1 and 2 swapped, manual morale off, slots 3 and 0 swapped.
            if (host != this) room!.SetReady(press % 2 == 0);
            else if (press % 2 == 0) room!.UpdateSpecialParameters(new() { manualMorale = press % 4 == 0 });
            else room!.SwitchSlots(press % InEach, (press + 1) % InEach);
        }
    }
}
