using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Rules;

/// <summary>
/// Tells everybody which players have a poor connection, have lost it or are back. A player who stays away for too long loses the match.
/// </summary>
internal sealed class DisconnectedPlayers(Matching.Result match, MatchMember[] members, MatchClock clock, SyncedTick synced, MatchCommands commands)
{
    // A connection is poor when its delay in ticks reaches PoorDelay, and good again below GoodDelay. Clients report their tick once a second.
    private const int PoorDelay = 90, GoodDelay = 60;

    /// <summary>
    /// After how many ticks everybody loses, since a match that nobody wants to win would never end. This is a few seconds before
    /// <see cref="ReplayData.MaxTicks"/>, at which all clients stop.
    /// </summary>
    private const long LongestMatch = ReplayData.MaxTicks - 300;

    /// <summary>
    /// How many milliseconds a reconnected client can take to catch up on everything that it has missed. Slow machines need that long.
    /// </summary>
    private const long TimeToCatchUp = 30_000;

    private readonly Dictionary<MatchMember, Connection> connections = members.ToDictionary(member => member, _ => new Connection());

    private long longestAbsence => PlayerStatus.GetReconnectTimeout(match) * 1000;

    public void Update()
    {
        foreach (var (member, connection) in connections)
        {
            if (member.isFinished) continue;
            var delay = synced.GetDelay(member);
            NoteLoss(member, connection, delay >= SyncedTick.MaxDelay);
            if (connection.timeOfDefeat == null) NoteQuality(member, connection, delay);
            if (clock.now >= connection.timeOfDefeat && !IsKeptWaiting(member) || clock.tick >= LongestMatch) Defeat(member);
        }
    }

    /// <summary>In how many milliseconds the member loses the match unless they return; null if they are connected or no longer play.</summary>
    public long? GetTimeToReturn(MatchMember member) => member.isFinished ? null : connections[member].timeOfDefeat - clock.now;

    /// <summary>
    /// Called when the member reconnects. Their defeat may be postponed so that their client can catch up, but never by more than
    /// <see cref="TimeToCatchUp"/>, however often they reconnect.
    /// </summary>
    public void OnReturned(MatchMember member)
    {
        var connection = connections[member];
        if (connection.timeOfDefeat is { } time)
            connection.timeOfDefeat = long.Max(time, long.Min(clock.now, connection.latestReturn) + TimeToCatchUp);
    }

    /// <summary>Lets the member lose the match, unless it is already over for them.</summary>
    public void Defeat(MatchMember member)
    {
        if (!member.isFinished) AddCommand(member, ServerCommand.DefeatTimeout);
        member.isFinished = true;
    }

    /// <summary>
    /// Whether the member is the connected client of the computer players. It only falls behind if the server is overloaded, so the computer players
    /// don't lose for that.
    /// </summary>
    private static bool IsKeptWaiting(MatchMember member) => member is { isPerson: false, client: not null };

    private void NoteLoss(MatchMember member, Connection connection, bool isLost)
    {
        if (connection.timeOfDefeat != null == isLost) return;
        connection.latestReturn = clock.now + longestAbsence;
        connection.timeOfDefeat = isLost ? connection.latestReturn : null;
        AddCommand(member, isLost ? ServerCommand.Disconnected : ServerCommand.Connected);
    }

    private void NoteQuality(MatchMember member, Connection connection, long delay)
    {
        var isPoor = delay >= (connection.isPoor ? GoodDelay : PoorDelay);
        if (connection.isPoor == isPoor) return;
        connection.isPoor = isPoor;
        AddCommand(member, isPoor ? ServerCommand.ConnectionPoor : ServerCommand.ConnectionGood);
    }

    private void AddCommand(MatchMember member, string command)
    {
        foreach (var player in member.players) commands.AddServerCommand(command, player);
    }

    private sealed class Connection
    {
        /// <summary>When the member loses unless they return, in milliseconds of the server's clock. Null while they are connected.</summary>
        public long? timeOfDefeat;

        /// <summary>The time of defeat without the extra time that a reconnected client gets to catch up.</summary>
        public long latestReturn;
        public bool isPoor;
    }
}
