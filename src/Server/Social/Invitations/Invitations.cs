using KX.Engine;
using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>
/// All invitations that nobody has answered yet. They last only for a moment, so nothing of them is saved. Whatever a client sends, nobody is
/// flooded, and nobody hears of those whom they don't want to hear.
/// </summary>
internal sealed class Invitations(MatchServer server, TimeProvider time)
{
    /// <summary>How many invitations can wait for one person, and how many one person can send.</summary>
    public const int MostReceived = 5, MostSent = 12;

    /// <summary>For how many milliseconds the same person can't ask somebody again: long if they have said no.</summary>
    private const long Pause = 5_000, LongPause = 60_000;

    private static readonly TimeSpan period = TimeSpan.FromSeconds(1);

    private readonly Lock access = new();
    private readonly List<Invitation> open = [];

    /// <summary>Until when people can't ask each other again, with their last invitation if it was declined.</summary>
    private readonly Dictionary<(long from, long to), (long end, Invitation? declined)> pauses = [];
    private readonly Strangers strangers = new();
    private long lastId, lastUpdate;

    /// <summary>Looks after all invitations now and then, while there are any.</summary>
    private readonly RepeatedWork timer = new(time, period);

    /// <summary>Asks somebody into a room. Both sides hear at once how it goes on.</summary>
    /// <param name="onChange">Hears how it goes on, too, while nobody else can do anything here.</param>
    public void Send(long from, long to, Invitation.Goal goal, Action<Invitation, InvitationState>? onChange = null)
    {
        // they may have to be read, and nobody else waits for that
        if (server.gameServer.faces.Find(from) is not { } sender || server.gameServer.faces.Find(to) is not { } receiver) return;
        var knowEachOther = server.gameServer.owner.isHome || server.gameServer.friendships.AreFriends(from, to);
        lock (access)
        {
            var earlier = FindOpposite(from, to, goal);
            var invitation = new Invitation(++lastId, sender, receiver, earlier ?? goal, server.gameServer.clock.GetDate(), onChange)
            {
                isStrange = !knowEachOther,
            };
            if ((earlier != null ? InvitationState.Mutual : FindObstacle(invitation)) is { } end)
            {
                Change(invitation, end);
                return;
            }
            open.Add(invitation);
            if (goal is { matcher: BattleType.Custom, watches: false }) server.distantInvitations.Tell(invitation);
            GoOn(invitation, passed: 0);
            SetTimer();
        }
    }

    /// <summary>Somebody accepts an invitation, and so declines all others.</summary>
    /// <returns>False if there is none to this room any more.</returns>
    public bool Accept(long person, long room)
    {
        lock (access)
        {
            if (open.Find(invitation => invitation.to.id == person && invitation.room == room) is not { } accepted) return false;
            End(accepted, InvitationState.Accepted);
            DeclineOthers(person, room);
            server.distantInvitations.OnAccepted(person, room);
            return true;
        }
    }

    /// <summary>Two people ask each other at different servers. As at a single one, the second goes where the first has asked them to come.</summary>
    /// <param name="room">Where the invitation at the other server leads.</param>
    /// <returns>The invitation here if it was the first, so that the other server hears of it.</returns>
    public Invitation? Meet(long from, long to, long room, long time)
    {
        lock (access)
        {
            if (FindToPlay(to, from, BattleType.Custom) is not { } own) return null;
            if ((own.time, own.from.id).CompareTo((time, from)) < 0) return own;
            if (!IsAlone(to)) return null;
            own.TurnRound(new(room));
            End(own, InvitationState.Mutual);
            return null;
        }
    }

    /// <summary>Declines all invitations of somebody but the one to the room into which they go.</summary>
    public void DeclineOthers(long person, long room)
    {
        lock (access) EndAll(other => other.to.id == person && other.room != room, InvitationState.Declined);
    }

    public void Decline(long person, long room)
    {
        lock (access) EndAll(invitation => invitation.to.id == person && invitation.room == room, InvitationState.Declined);
    }

    /// <summary>Takes invitations back. Nobody is expected in a room any more, or only this person isn't.</summary>
    public void Withdraw(long room, long? person = null)
    {
        lock (access) EndAll(invitation => invitation.room == room && (person ?? invitation.to.id) == invitation.to.id, InvitationState.Withdrawn);
    }

    /// <summary>Ends all invitations of somebody who has left the server.</summary>
    public void Forget(long person)
    {
        lock (access) EndAll(invitation => invitation.from.id == person || invitation.to.id == person, InvitationState.Withdrawn);
    }

    /// <summary>
    /// Two who ask each other would stand in two rooms, and each wait for the other. So the second goes where the first has asked them to come,
    /// unless others are with them already.
    /// </summary>
    private Invitation.Goal? FindOpposite(long from, long to, Invitation.Goal goal)
        => IsToPlay(goal) && IsAlone(from) ? FindToPlay(to, from, goal.matcher)?.goal : null;

    private Invitation? FindToPlay(long from, long to, BattleType type) => open.Find(invitation
        => invitation.from.id == from && invitation.to.id == to && IsToPlay(invitation.goal) && invitation.goal.matcher == type);

    private bool IsAlone(long person) => server.customRooms.FindRoomOf(person) is not { people.Length: > 1 };

    /// <summary>Whether somebody is asked into a room to play. Older games ask friends into their team without any.</summary>
    private static bool IsToPlay(Invitation.Goal goal) => goal is { room: > 0, watches: false };

    /// <summary>Why somebody can't be asked now; none if they can.</summary>
    private InvitationState? FindObstacle(Invitation next)
    {
        if (!server.IsHere(next.to.id)) return InvitationState.Away;
        if (WasJustDeclined(next)) return InvitationState.JustDeclined;
        return IsOneTooMany(next) || !CanCome(next) || !IsWelcome(next) ? InvitationState.Refused : null;
    }

    private bool IsOneTooMany(Invitation next)
    {
        var (from, to) = (next.from.id, next.to.id);
        return pauses.ContainsKey((from, to))
            || open.Exists(other => other.from.id == from && other.to.id == to)
            || open.Count(other => other.from.id == from) >= MostSent
            || open.Count(other => other.to.id == to) >= MostReceived
            || next.isStrange && open.Count(other => other.isStrange && other.to.id == to) >= Strangers.Most;
    }

    /// <summary>
    /// Whether somebody has just said no. Whoever doesn't want to come into a room isn't asked by the next one there. Somebody who only doesn't want
    /// to watch can still be asked to play.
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

    /// <summary>Whether somebody could come: nobody is asked to where they are, or where the host doesn't want them.</summary>
    private bool CanCome(Invitation next)
        => server.customRooms.FindRoomOf(next.from.id) is not { } room || room.id != next.room
            || (room.Find(next.to.id) == null && !room.thrownOut.Contains(next.to.id));

    private bool IsWelcome(Invitation next)
    {
        var (from, to) = (next.from, next.to);
        if (from.id == to.id || to.muted.Contains(from.id) || server.gameServer.owner.silenced.Has(from.id, server.gameServer.people)) return false;
        var choices = JSON.Deserialize<SharedChoices>(to.sharedData) ?? new();
        return !choices.n && (!choices.i || server.gameServer.friendships.AreFriends(from.id, to.id))
            && (!next.isStrange || strangers.AreWelcome(to.id));
    }

    private void Update()
    {
        lock (access)
        {
            foreach (var (pair, pause) in pauses)
                if (server.now >= pause.end) pauses.Remove(pair);
            strangers.Forget(server.now);
            var passed = server.now - lastUpdate;
            lastUpdate = server.now;
            foreach (var invitation in open.ToArray()) GoOn(invitation, passed);
            SetTimer();
        }
    }

    private void GoOn(Invitation invitation, long passed)
    {
        if (server.IsInEarnest(invitation.to.id))
        {
            Change(invitation, InvitationState.Fighting);
            return;
        }
        Change(invitation, InvitationState.Asked);
        if (!invitation.isTold && server.IsReachable(invitation.to.id))
        {
            server.Tell(invitation.to.id, invitation.question);
            invitation.isTold = true;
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
        if (invitation is { isStrange: true, state: InvitationState.Asked })
            strangers.Note(invitation.to.id, isAnswered: state is InvitationState.Accepted or InvitationState.Declined, server.now);
        var isNo = state == InvitationState.Declined;
        if (state != InvitationState.Accepted)
            pauses[(invitation.from.id, invitation.to.id)] = (server.now + (isNo ? LongPause : Pause), isNo ? invitation : null);
        Change(invitation, state);
        server.Tell(invitation.to.id, invitation.end);
    }

    private void Change(Invitation invitation, InvitationState state)
    {
        if (invitation.Change(state)) server.Tell(invitation.from.id, invitation.answer);
    }

    private void SetTimer()
    {
        if (!timer.isOn) lastUpdate = server.now;
        timer.Set(open.Count + pauses.Count + strangers.Count > 0, Update);
    }
}
