using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>All commands of a match, in the order in which they are played.</summary>
internal sealed class EventsHistory
{
    private readonly List<NetworkPackage> commands = [];

    /// <summary>The index of the first command that has not been played yet.</summary>
    private int next;

    public IReadOnlyList<NetworkPackage> played => commands[..next];

    /// <summary>The earliest tick to which late commands call the match back, if any came.</summary>
    public long? lateTick { get; private set; }

    public void MarkLate(long tick) => lateTick = long.Min(lateTick ?? tick, tick);

    public long? TakeLateTick()
    {
        var tick = lateTick;
        lateTick = null;
        return tick;
    }

    /// <returns>Whether the command is new.</returns>
    public bool Add(NetworkPackage command)
    {
        var place = commands.Count;
        while (place > 0 && commands[place - 1].header.CompareTo(command.header) > 0) place--;
        if (place > 0 && commands[place - 1].header == command.header) return false;
        commands.Insert(place, command);
        if (place < next) next++;
        return true;
    }

    /// <summary>Notes a command that is played at this moment.</summary>
    public void AddPlayed(NetworkPackage command) => commands.Insert(next++, command);

    /// <summary>Adds the commands of a match on one machine, which followed those of the same tick as they came.</summary>
    public void AddInPlayedOrder(IEnumerable<NetworkPackage> recorded) => commands.AddRange(recorded.OrderBy(command => command.header.tick));

    /// <summary>The next command of a tick, or none. What is too late waits until the match goes back.</summary>
    public NetworkPackage? TakeNext(long tick)
    {
        while (next < commands.Count && commands[next].header.tick < tick) next++;
        return next < commands.Count && commands[next].header.tick == tick ? commands[next++] : null;
    }

    /// <summary>Lets commands from this tick on be played again, but for the first few of them.</summary>
    public void GoBackTo(long tick, int played)
    {
        while (next > 0 && commands[next - 1].header.tick >= tick) next--;
        next = int.Min(next + played, commands.Count);
    }

    /// <summary>Forgets the commands that are still to be played, as if nobody had given them.</summary>
    public void ForgetNext() => commands.RemoveRange(next, commands.Count - next);

    public void Clear()
    {
        commands.Clear();
        next = 0;
        lateTick = null;
    }
}
