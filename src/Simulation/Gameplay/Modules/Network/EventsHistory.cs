using VL2.Managers.Multiplayer;

namespace VL2.Gameplay.Modules.Network;

/// <summary>All commands of a match, in the order in which they are executed.</summary>
internal sealed class EventsHistory
{
    private readonly List<NetworkPackage> commands = [];

    /// <summary>The index of the next command to execute.</summary>
    private int next;

    public IReadOnlyList<NetworkPackage> played => commands[..next];

    /// <summary>The earliest tick marked as late, or null. A match that has passed this tick goes back to it.</summary>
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

    /// <summary>Adds a command that is being executed right now.</summary>
    public void AddPlayed(NetworkPackage command) => commands.Insert(next++, command);

    /// <summary>Adds the commands of a recorded local match. Within a tick, their order is that of the recording.</summary>
    public void AddInPlayedOrder(IEnumerable<NetworkPackage> recorded) => commands.AddRange(recorded.OrderBy(command => command.header.tick));

    /// <summary>Returns the next command of a tick, or null. Commands of earlier ticks are skipped.</summary>
    public NetworkPackage? TakeNext(long tick)
    {
        while (next < commands.Count && commands[next].header.tick < tick) next++;
        return next < commands.Count && commands[next].header.tick == tick ? commands[next++] : null;
    }

    /// <summary>Goes back to the first command of a tick, and then skips the commands that the restored state already contains.</summary>
    public void RollBackTo(long tick, int played)
    {
        while (next > 0 && commands[next - 1].header.tick >= tick) next--;
        next = int.Min(next + played, commands.Count);
    }

    /// <summary>Removes the commands that haven't been executed yet.</summary>
    public void RemovePending() => commands.RemoveRange(next, commands.Count - next);

    public void Clear()
    {
        commands.Clear();
        next = 0;
        lateTick = null;
    }
}
