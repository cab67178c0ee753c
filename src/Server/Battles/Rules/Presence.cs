using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Rules;

/// <summary>Tells everybody whose line is poor, who is lost and who has come back. Who stays away for too long has lost the match.</summary>
internal sealed class Presence(Member[] members, MatchClock clock, SyncedTick synced, Commands commands)
{
    // In ticks. A client tells once a second where it is.
    private const int PoorDelay = 90, GoodDelay = 60;

    /// <summary>In ticks, two hours. Rooms in which nobody wants to win would stay for ever.</summary>
    private const long LongestMatch = 218_000;

    private readonly Dictionary<Member, Attendance> book = members.ToDictionary(member => member, _ => new Attendance());

    public void Update()
    {
        foreach (var (member, attendance) in book)
        {
            if (member.isOver) continue;
            var delay = synced.GetDelay(member);
            NoteLoss(member, attendance, delay >= SyncedTick.Patience);
            if (attendance.lostSince == null) NoteQuality(member, attendance, delay);
            if (clock.now - attendance.lostSince >= PlayerStatus.playerTimeoutAfterDisconnect * 1000 || clock.tick >= LongestMatch) GiveUp(member);
        }
    }

    /// <summary>The member won't play on.</summary>
    public void GiveUp(Member member)
    {
        if (!member.isOver) Say(member, ServerCommand.DefeatTimeout);
        member.isOver = true;
    }

    private void NoteLoss(Member member, Attendance attendance, bool isLost)
    {
        if (attendance.lostSince != null == isLost) return;
        attendance.lostSince = isLost ? clock.now : null;
        Say(member, isLost ? ServerCommand.Disconnected : ServerCommand.Connected);
    }

    private void NoteQuality(Member member, Attendance attendance, long delay)
    {
        var isPoor = delay >= (attendance.isPoor ? GoodDelay : PoorDelay);
        if (attendance.isPoor == isPoor) return;
        attendance.isPoor = isPoor;
        Say(member, isPoor ? ServerCommand.ConnectionPoor : ServerCommand.ConnectionGood);
    }

    private void Say(Member member, string command)
    {
        foreach (var player in member.players) commands.Say(command, player);
    }

    private sealed class Attendance
    {
        /// <summary>Milliseconds of the server's clock.</summary>
        public long? lostSince;
        public bool isPoor;
    }
}
