using Server.Battles.Judging;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;

namespace Server.Battles.Rules;

/// <summary>
/// Gives each player their rewards, once the referee knows that the match is over for them. What clients report about the end doesn't count.
/// </summary>
/// <param name="judge">Runs the referee to the start of a tick, and calls back with the state there.</param>
/// <param name="settle">Saves a player's rewards, and calls back later with the messages for their client.</param>
internal sealed class Ending(MatchMember[] members, MatchClock clock, SyncedTick synced, DisconnectedPlayers disconnectedPlayers,
    Action<long, Action<ReplaySnapshot>> judge, Action<MatchMember, ReplaySnapshot, Action<Message[]>> settle)
{
    /// <summary>For how many ticks a client can claim that the match is over while it isn't. After that its player counts as having left.</summary>
    private const int TimeToLeave = 90;

    private readonly Dictionary<MatchMember, Claim> claims = members.Where(member => member.isPerson)
        .ToDictionary(member => member, _ => new Claim());
    private int answered;
    private long judgedTick;
    private bool isJudging;

    /// <summary>The time at which the referee found that the match was over; null before that.</summary>
    private long? endTime;

    /// <summary>
    /// How many milliseconds after the end of the match players get their rewards even if their clients haven't asked for them. Until then, a
    /// disconnected player can return to see the end.
    /// </summary>
    private static long timeToAsk => PlayerStatus.playerTimeoutAfterDisconnect * 1000;

    /// <summary>Whether all people have their rewards.</summary>
    public bool isOver => answered == claims.Count;

    /// <summary>Called when the member's client reports that the match is over for the member.</summary>
    public void OnResults(MatchMember member)
    {
        if (!claims.TryGetValue(member, out var claim)) return;
        claim.askedTick ??= clock.tick;
        if (claim.answer != null) Answer(member, claim);
        Update();
    }

    public void Update()
    {
        if (isJudging || synced.tick <= judgedTick || !claims.Any(IsDue)) return;
        (isJudging, judgedTick) = (true, synced.tick);
        judge(judgedTick, Judge);
    }

    private bool IsDue(KeyValuePair<MatchMember, Claim> entry)
        => !entry.Value.isSettled && (entry.Value.askedTick != null || entry.Key.isFinished || clock.now - endTime > timeToAsk);

    private void Judge(ReplaySnapshot snapshot)
    {
        isJudging = false;
        if (snapshot.isOver) endTime ??= clock.now;
        foreach (var entry in claims)
        {
            if (!IsDue(entry)) continue;
            var (member, claim) = entry;
            var isDecided = Array.TrueForAll(member.players, player => snapshot.sides[player] is { won: true } or { isDefeated: true });
            if (snapshot.isOver || isDecided) Settle(member, claim, snapshot);
            else if (claim.askedTick + TimeToLeave < snapshot.tick) disconnectedPlayers.Defeat(member);
        }
    }

    private void Settle(MatchMember member, Claim claim, ReplaySnapshot snapshot)
    {
        claim.isSettled = member.isFinished = true;
        settle(member, snapshot, answer =>
        {
            claim.answer = answer;
            answered++;
            if (claim.askedTick != null) Answer(member, claim);
        });
    }

    private static void Answer(MatchMember member, Claim claim)
    {
        foreach (var message in claim.answer!) member.Send(message);
    }

    private sealed class Claim
    {
        /// <summary>The tick at which the client has first asked for its rewards.</summary>
        public long? askedTick;
        public bool isSettled;

        /// <summary>The messages for the client, once they are known.</summary>
        public Message[]? answer;
    }
}
