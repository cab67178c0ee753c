using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Rules;

/// <summary>Tells everybody whose line is poor, who is lost and who has come back. Whoever stays away for too long has lost the match.</summary>
internal sealed class Absences(Matching.Result match, Member[] members, MatchClock clock, SyncedTick synced, Commands commands)
{
    // How many ticks of delay make a line poor, and with how many it is good again. A client tells once a second where it is.
    private const int PoorDelay = 90, GoodDelay = 60;

    /// <summary>
    /// After how many ticks everybody has lost: matches in which nobody wants to win would stay for ever. The last seconds are for the end.
    /// </summary>
    private const long LongestMatch = MatchScript.LongestMatch - 300;

    /// <summary>How many milliseconds whoever is back can need to play all that they have missed: so long it can take a slow machine.</summary>
    private const long TimeToCatchUp = 30_000;

    private readonly Dictionary<Member, Connection> connections = members.ToDictionary(member => member, _ => new Connection());

    private long longestAbsence => PlayerStatus.GetLongestAbsence(match) * 1000;

    public void Update()
    {
        foreach (var (member, connection) in connections)
        {
            if (member.isOver) continue;
            var delay = synced.GetDelay(member);
            NoteLoss(member, connection, delay >= SyncedTick.Patience);
            if (connection.timeOfDefeat == null) NoteQuality(member, connection, delay);
            if (clock.now >= connection.timeOfDefeat && !IsKeptWaiting(member) || clock.tick >= LongestMatch) GiveUp(member);
        }
    }

    /// <summary>In how many milliseconds the member loses by their absence. Null for members who aren't away, or don't play any more.</summary>
    public long? GetTimeToReturn(Member member)
        => member.isOver ? null : connections[member].timeOfDefeat - clock.now;

    /// <summary>
    /// The member is on the way back, and doesn't lose the match because that takes a while. One who sets out again and again, and never arrives,
    /// does.
    /// </summary>
    public void OnReturned(Member member)
    {
        var connection = connections[member];
        if (connection.timeOfDefeat is { } time)
            connection.timeOfDefeat = long.Max(time, long.Min(clock.now, connection.latestReturn) + TimeToCatchUp);
    }

    /// <summary>The member won't play on.</summary>
    public void GiveUp(Member member)
    {
        if (!member.isOver) Say(member, ServerCommand.DefeatTimeout);
        member.isOver = true;
    }

    /// <summary>
    /// Whether the member leads computer players, which fall behind only for want of time. Others hear of it, but nobody wins by it.
    /// </summary>
    private static bool IsKeptWaiting(Member member) => member is { isPerson: false, client: not null };

    private void NoteLoss(Member member, Connection connection, bool isLost)
    {
        if (connection.timeOfDefeat != null == isLost) return;
        connection.latestReturn = clock.now + longestAbsence;
        connection.timeOfDefeat = isLost ? connection.latestReturn : null;
        Say(member, isLost ? ServerCommand.Disconnected : ServerCommand.Connected);
    }

    private void NoteQuality(Member member, Connection connection, long delay)
    {
        var isPoor = delay >= (connection.isPoor ? GoodDelay : PoorDelay);
        if (connection.isPoor == isPoor) return;
        connection.isPoor = isPoor;
        Say(member, isPoor ? ServerCommand.ConnectionPoor : ServerCommand.ConnectionGood);
    }

    private void Say(Member member, string command)
    {
        foreach (var player in member.players) commands.Say(command, player);
    }

    private sealed class Connection
    {
        /// <summary>When they lose if they don't come back, in milliseconds of the server's clock. Null while they are here.</summary>
        public long? timeOfDefeat;

        /// <summary>Until then they have to be on their way, whenever they arrive.</summary>
        public long latestReturn;
        public bool isPoor;
    }
}
