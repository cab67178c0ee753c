using VL2.Managers.Multiplayer;

namespace Server.Battles.Rules;

/// <summary>All commands of a match. Who gives one is known by their line, whatever the command itself says.</summary>
internal sealed class Commands(Member[] members, MatchClock clock, SyncedTick synced)
{
    /// <summary>How many characters a command can have. An order to all buildings of a map needs a quarter of that.</summary>
    private const int LongestText = 8192;

    /// <summary>How many ticks ahead commands can be given.</summary>
    private const int Foresight = 90;

    /// <summary>
    /// By how many ticks commands can be late, as after a line has stalled: all others go back for them. Nobody may change what is longer ago.
    /// </summary>
    private const int Hindsight = 180;

    /// <summary>How many ticks ahead the server says something, so that nobody has to go back for it.</summary>
    private const int Lead = 30;

    /// <summary>How late each person may be. Computer players think less often when the server has too much to do, and can't help it.</summary>
    private readonly Dictionary<Member, Lateness> lateness = members.Where(member => member.isPerson)
        .ToDictionary(member => member, _ => new Lateness(clock));

    // commands are kept as bytes: of a long match that is little, and few matches need more
    private readonly List<(long tick, long givenTick, byte[] data)> all = [];
    private int taken;
    private ushort serverOrder;

    /// <summary>Tells the others what a member wants, if they can want that.</summary>
    /// <returns>False if the command comes too late, or for a time far ahead: the member plays it, and nobody else will.</returns>
    public bool Give(Member member, string text)
    {
        if (text.Length > LongestText || CommandText.Read(text) is not { } command) return true;
        if (!Array.Exists(member.players, player => CommandTable.IsFrom(player, command))) return true;
        if (command.header.tick <= long.Max(synced.tick, clock.tick - Hindsight) || command.header.tick > clock.tick + Foresight) return false;
        if (lateness.TryGetValue(member, out var late) && !late.Allows(command.header.tick)) return false;
        Add(command.header.tick, text, member);
        return true;
    }

    /// <summary>The server tells something about a player.</summary>
    /// <param name="name">One of <see cref="ServerCommand"/>.</param>
    public void Say(string name, byte player)
    {
        var command = ServerCommand.Create(name, player, clock.tick + Lead, serverOrder++);
        Add(command.header.tick, CommandText.Write(command), sender: null);
    }

    /// <summary>Tells a member once more all from a tick on, also their own.</summary>
    public void Repeat(Member member, long fromTick)
    {
        foreach (var (tick, _, data) in all)
            if (tick >= fromTick) member.Send(new(MessageName.onNotifyGame, Convert.ToHexStringLower(data)));
    }

    /// <returns>The commands that have come since the last time.</returns>
    public NetworkPackage[] TakeNew()
    {
        var added = new NetworkPackage[all.Count - taken];
        for (var i = 0; i < added.Length; i++) added[i] = NetworkRPC.Deserialize(all[taken++].data);
        return added;
    }

    /// <summary>What the members had heard when the match was at a tick.</summary>
    /// <param name="from">How many of the first commands are left out.</param>
    public byte[][] FindHeard(int from, long tick)
    {
        var end = from;
        while (end < all.Count && all[end].givenTick <= tick) end++;
        return [.. all[from..end].Select(command => command.data)];
    }

    private void Add(long tick, string text, Member? sender)
    {
        all.Add((tick, clock.tick, Convert.FromHexString(text)));
        var message = new Message(MessageName.onNotifyGame, text);
        foreach (var member in members)
            if (member != sender) member.Send(message);
    }
}

/// <summary>
/// Limits how often the commands of a member come late. All others go back in time for them; and whoever always acts a few seconds ago has seen what
/// the others do then.
/// </summary>
internal sealed class Lateness(MatchClock clock)
{
    /// <summary>How many ticks late a command can be on every line.</summary>
    private const int Usual = 30;

    /// <summary>How many ticks beyond that are allowed: a line can stall for five seconds now and then, and a few times in a row.</summary>
    private const int PerSecond = 6, AtOnce = 600;

    /// <summary>
    /// For how many milliseconds further commands can come along. What has waited on a line comes together, and the others go back for it once.
    /// </summary>
    private const long Moment = 250;

    private readonly Allowance allowance = new(() => clock.now, PerSecond, AtOnce);

    /// <summary>The tick to which the others had to go back, and when. For a moment all from there on can come along.</summary>
    private (long tick, long time) last = (long.MaxValue, 0);

    /// <returns>Whether the others still go back to this tick.</returns>
    public bool Allows(long tick)
    {
        var late = clock.tick - Usual - tick;
        if (late <= 0 || tick >= last.tick && clock.now < last.time + Moment) return true;
        if (!allowance.Take((int)late)) return false;
        last = (tick, clock.now);
        return true;
    }
}
