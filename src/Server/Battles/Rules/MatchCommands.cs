using VL2.Managers.Multiplayer;

namespace Server.Battles.Rules;

/// <summary>All commands of a match. The connection determines who has sent a command, not the command itself.</summary>
internal sealed class MatchCommands(MatchMember[] members, MatchClock clock, SyncedTick synced)
{
    /// <summary>The maximum length of a command, in characters. Even an order to all buildings of the game's largest map is much shorter.</summary>
    private const int LongestText = 8192;

    /// <summary>How many ticks ahead commands can be given.</summary>
    private const int MaxTicksAhead = 90;

    /// <summary>How many ticks late a command can be, for example after a connection has stalled. All other clients roll back for it.</summary>
    private const int MaxTicksLate = 180;

    /// <summary>How many ticks ahead the server gives its own commands, so that they normally reach the clients in time.</summary>
    private const int Lead = 30;

    /// <summary>
    /// Limits the delays of each person's commands. Computer players aren't limited, since their commands are only late if the server is overloaded.
    /// </summary>
    private readonly Dictionary<MatchMember, LateCommandLimit> lateLimits = members.Where(member => member.isPerson)
        .ToDictionary(member => member, _ => new LateCommandLimit(clock));

    // commands are kept as bytes, which take little memory even in a long match
    private readonly List<(long tick, long givenTick, byte[] data)> all = [];
    private int taken;
    private ushort serverOrder;

    /// <summary>Sends a member's command to the others, if the member may give it.</summary>
    /// <returns>False if the command is refused because of its time, so that only the member's own client executes it.</returns>
    public bool Give(MatchMember member, string text)
    {
        if (text.Length > LongestText || CommandHex.Read(text) is not { } command) return true;
        if (!Array.Exists(member.players, player => CommandTable.IsFrom(player, command))) return true;
        if (command.header.tick <= long.Max(synced.tick, clock.tick - MaxTicksLate) || command.header.tick > clock.tick + MaxTicksAhead) return false;
        if (lateLimits.TryGetValue(member, out var late) && !late.Allows(command.header.tick)) return false;
        Add(command.header.tick, text, member);
        return true;
    }

    /// <summary>Adds a command of the server about a player.</summary>
    /// <param name="name">One of the constants in <see cref="ServerCommand"/>.</param>
    public void AddServerCommand(string name, byte player)
    {
        var command = ServerCommand.Create(name, player, clock.tick + Lead, serverOrder++);
        Add(command.header.tick, CommandHex.Write(command), sender: null);
    }

    /// <summary>Sends a member all commands from a tick on, including their own.</summary>
    public void Repeat(MatchMember member, long fromTick)
    {
        foreach (var (tick, _, data) in all)
            if (tick >= fromTick) member.Send(new(MessageName.onNotifyGame, Convert.ToHexStringLower(data)));
    }

    /// <returns>The commands added since the last call.</returns>
    public NetworkPackage[] TakeNew()
    {
        var added = new NetworkPackage[all.Count - taken];
        for (var i = 0; i < added.Length; i++) added[i] = NetworkRPC.Deserialize(all[taken++].data);
        return added;
    }

    /// <summary>The commands that had been added by the given tick of the match.</summary>
    /// <param name="from">How many of the first commands to skip.</param>
    public byte[][] GetAddedUntil(int from, long tick)
    {
        var end = from;
        while (end < all.Count && all[end].givenTick <= tick) end++;
        return [.. all[from..end].Select(command => command.data)];
    }

    private void Add(long tick, string text, MatchMember? sender)
    {
        all.Add((tick, clock.tick, Convert.FromHexString(text)));
        var message = new Message(MessageName.onNotifyGame, text);
        foreach (var member in members)
            if (member != sender) member.Send(message);
    }
}

/// <summary>
/// Limits the total delay of a member's late commands. All other clients have to roll back for a late command, and a player who acts in the past
/// already knows what the others have done.
/// </summary>
internal sealed class LateCommandLimit(MatchClock clock)
{
    /// <summary>Commands up to this many ticks late don't count, since they occur on every connection.</summary>
    private const int ToleratedTicks = 30;

    /// <summary>
    /// How many ticks of delay beyond <see cref="ToleratedTicks"/> are allowed per second, and at once. This is enough if a connection stalls for
    /// five seconds now and then, or a few times in a row.
    /// </summary>
    private const int PerSecond = 6, AtOnce = 600;

    /// <summary>
    /// For this many milliseconds after a late command, further ones don't count. The other clients roll back only once for commands that arrive
    /// together.
    /// </summary>
    private const long GroupingTime = 250;

    private readonly RateLimit rateLimit = new(() => clock.now, PerSecond, AtOnce);

    /// <summary>The tick of the last late command that has counted, and the time at which it arrived.</summary>
    private (long tick, long time) last = (long.MaxValue, 0);

    /// <returns>Whether the command is accepted.</returns>
    public bool Allows(long tick)
    {
        var late = clock.tick - ToleratedTicks - tick;
        if (late <= 0 || tick >= last.tick && clock.now < last.time + GroupingTime) return true;
        if (!rateLimit.Take((int)late)) return false;
        last = (tick, clock.now);
        return true;
    }
}
