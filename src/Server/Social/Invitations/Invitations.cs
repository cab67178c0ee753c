using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>Sends invitations, and keeps them in memory until they are over.</summary>
internal sealed class Invitations(MatchServer server, TimeProvider time)
{
    /// <summary>The maximum numbers of open invitations to one player, and from one player.</summary>
    public const int MaxReceived = 5, MaxSent = 12;

    /// <summary>
    /// After an invitation that wasn't accepted, the sender has to wait this many milliseconds before inviting the same player again. The longer
    /// pause applies if the invitation was declined.
    /// </summary>
    private const long Pause = 5_000, LongPause = 60_000;

    private static readonly TimeSpan period = TimeSpan.FromSeconds(1);

    private readonly Lock mutex = new();
    private readonly List<Invitation> open = [];

    /// <summary>For each sender and receiver: when the sender can invite the receiver again, and the last invitation if it was declined.</summary>
    private readonly Dictionary<(long from, long to), (long end, Invitation? declined)> pauses = [];
    private readonly StrangerInvitationLimits strangerInvitationLimits = new();
    private long lastId, lastUpdate;

    /// <summary>Regularly updates the invitations and the <see cref="pauses"/>, as long as there are any.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>Sends an invitation. The sender is told of each change of its state.</summary>
    /// <param name="onChange">Called for each change of the state, inside the lock.</param>
    public void Send(long from, long to, Invitation.Goal goal, Action<Invitation, InvitationState>? onChange = null)
    {
        // outside of the lock, because the two players may have to be read from the database
        if (server.gameServer.playerSummaries.Find(from) is not { } sender || server.gameServer.playerSummaries.Find(to) is not { } receiver) return;
        var knowEachOther = server.gameServer.owner.isHome || server.gameServer.friendships.AreFriends(from, to);
        lock (mutex)
        {
            var earlier = FindOpposite(from, to, goal);
            var invitation = new Invitation(++lastId, sender, receiver, earlier ?? goal, server.gameServer.clock.GetUnixTime(), onChange)
            {
                isFromStranger = !knowEachOther,
            };
            if ((earlier != null ? InvitationState.Mutual : FindObstacle(invitation)) is { } end)
            {
                Change(invitation, end);
                return;
            }
            open.Add(invitation);
            if (goal is { matcher: BattleType.Custom, watches: false }) server.crossServerInvitations.Share(invitation);
            UpdateState(invitation, passed: 0);
            SetTimer();
        }
    }

    /// <summary>Accepts an invitation, and so declines all others.</summary>
    /// <returns>False if the player has no open invitation to this room.</returns>
    public bool Accept(long person, long room)
    {
        lock (mutex)
        {
            if (open.Find(invitation => invitation.to.id == person && invitation.room == room) is not { } accepted) return false;
            End(accepted, InvitationState.Accepted);
            DeclineOthers(person, room);
            server.crossServerInvitations.OnAccepted(person, room);
            return true;
        }
    }

    /// <summary>
    /// Called when another server has sent an invitation to play. If the two players have invited each other, the one who did so later joins the
    /// other's room.
    /// </summary>
    /// <param name="room">The room of the invitation at the other server.</param>
    /// <returns>This server's invitation if it was sent first, so that the other server can be told of it; otherwise null.</returns>
    public Invitation? ResolveMutual(long from, long to, long room, long time)
    {
        lock (mutex)
        {
            if (FindToPlay(to, from, BattleType.Custom) is not { } own) return null;
            if ((own.time, own.from.id).CompareTo((time, from)) < 0) return own;
            if (!IsAlone(to)) return null;
            own.TurnRound(new(room));
            End(own, InvitationState.Mutual);
            return null;
        }
    }

    /// <summary>Declines all invitations to a player, except those to the room that they join.</summary>
    public void DeclineOthers(long person, long room)
    {
        lock (mutex) EndAll(other => other.to.id == person && other.room != room, InvitationState.Declined);
    }

    public void Decline(long person, long room)
    {
        lock (mutex) EndAll(invitation => invitation.to.id == person && invitation.room == room, InvitationState.Declined);
    }

    /// <summary>Withdraws all invitations to a room, or only those to one player.</summary>
    public void Withdraw(long room, long? person = null)
    {
        lock (mutex) EndAll(invitation => invitation.room == room && (person ?? invitation.to.id) == invitation.to.id, InvitationState.Withdrawn);
    }

    /// <summary>Ends all invitations from and to a player.</summary>
    public void EndAllOf(long person)
    {
        lock (mutex) EndAll(invitation => invitation.from.id == person || invitation.to.id == person, InvitationState.Withdrawn);
    }

    /// <summary>
    /// The room to which the invited player has already invited the sender. Null if there is no such invitation, or if others are already in the
    /// sender's own room.
    /// </summary>
    private Invitation.Goal? FindOpposite(long from, long to, Invitation.Goal goal)
        => IsToPlay(goal) && IsAlone(from) ? FindToPlay(to, from, goal.matcher)?.goal : null;

    private Invitation? FindToPlay(long from, long to, BattleType type) => open.Find(invitation
        => invitation.from.id == from && invitation.to.id == to && IsToPlay(invitation.goal) && invitation.goal.matcher == type);

    private bool IsAlone(long person) => server.customRooms.FindRoomOf(person) is not { people.Length: > 1 };

    /// <summary>Whether a player is invited to play in a room. Older clients invite friends into their team without a room.</summary>
    private static bool IsToPlay(Invitation.Goal goal) => goal is { room: > 0, watches: false };

    /// <summary>Why a player can't be invited now; null if they can.</summary>
    private InvitationState? FindObstacle(Invitation next)
    {
        if (!server.IsOnline(next.to.id)) return InvitationState.Away;
        if (WasJustDeclined(next)) return InvitationState.JustDeclined;
        return IsOneTooMany(next) || !CanCome(next) || !IsWelcome(next) ? InvitationState.Refused : null;
    }

    private bool IsOneTooMany(Invitation next)
    {
        var (from, to) = (next.from.id, next.to.id);
        return pauses.ContainsKey((from, to))
            || open.Exists(other => other.from.id == from && other.to.id == to)
            || open.Count(other => other.from.id == from) >= MaxSent
            || open.Count(other => other.to.id == to) >= MaxReceived
            || next.isFromStranger && open.Count(other => other.isFromStranger && other.to.id == to) >= StrangerInvitationLimits.MaxOpen;
    }

    /// <summary>
    /// Whether a player has just declined an invitation from the same sender, or to the same room. If they have only declined to watch there, others
    /// can still invite them to play.
    /// </summary>
    private bool WasJustDeclined(Invitation next)
    {
        foreach (var ((from, to), (_, declined)) in pauses)
        {
            if (to != next.to.id || declined == null) continue;
            var isForThisToo = declined.room == next.room && (next.goal.watches || !declined.goal.watches);
            if (from == next.from.id || isForThisToo) return true;
        }
        return false;
    }

    /// <summary>Whether the player could come: not if they are in the room already, or if the host has removed them.</summary>
    private bool CanCome(Invitation next)
        => server.customRooms.FindRoomOf(next.from.id) is not { } room || room.id != next.room
            || (room.Find(next.to.id) == null && !room.kicked.Contains(next.to.id));

    private bool IsWelcome(Invitation next)
    {
        var (from, to) = (next.from, next.to);
        if (from.id == to.id || to.muted.Contains(from.id) || server.gameServer.owner.silenced.Has(from.id, server.gameServer.players)) return false;
        var choices = JSON.Deserialize<SharedDataTO>(to.sharedData) ?? new();
        return !choices.n && (!choices.i || server.gameServer.friendships.AreFriends(from.id, to.id))
            && (!next.isFromStranger || strangerInvitationLimits.AreWelcome(to.id));
    }

    private void Update()
    {
        lock (mutex)
        {
            foreach (var (pair, pause) in pauses)
                if (server.now >= pause.end) pauses.Remove(pair);
            strangerInvitationLimits.RemoveExpired(server.now);
            var passed = server.now - lastUpdate;
            lastUpdate = server.now;
            foreach (var invitation in open.ToArray()) UpdateState(invitation, passed);
            SetTimer();
        }
    }

    private void UpdateState(Invitation invitation, long passed)
    {
        if (server.IsInOfficialMatch(invitation.to.id))
        {
            Change(invitation, InvitationState.Fighting);
            return;
        }
        Change(invitation, InvitationState.Asked);
        if (!invitation.isDelivered && server.IsReachable(invitation.to.id))
        {
            server.Send(invitation.to.id, invitation.question);
            invitation.isDelivered = true;
        }
        else if ((invitation.timeLeft -= passed) <= 0) End(invitation, InvitationState.Unanswered);
    }

    private void EndAll(Predicate<Invitation> isMeant, InvitationState state)
    {
        foreach (var invitation in open.FindAll(isMeant)) End(invitation, state);
    }

    private void End(Invitation invitation, InvitationState state)
    {
        open.Remove(invitation);
        if (invitation is { isFromStranger: true, state: InvitationState.Asked })
            strangerInvitationLimits.CountAnswer(invitation.to.id, isAnswered: state is InvitationState.Accepted or InvitationState.Declined,
                server.now);
        var isNo = state == InvitationState.Declined;
        if (state != InvitationState.Accepted)
            pauses[(invitation.from.id, invitation.to.id)] = (server.now + (isNo ? LongPause : Pause), isNo ? invitation : null);
        Change(invitation, state);
        server.Send(invitation.to.id, invitation.end);
    }

    private void Change(Invitation invitation, InvitationState state)
    {
        if (invitation.Change(state)) server.Send(invitation.from.id, invitation.answer);
    }

    private void SetTimer()
    {
        if (!timer.isOn) lastUpdate = server.now;
        timer.Set(open.Count + pauses.Count + strangerInvitationLimits.Count > 0, Update);
    }
}
