using KX.Engine;
using Server.Battles.Judging;
using Server.Battles.Rules;
using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// One match with all its members. Everything that happens to it runs in its own queue, one after the other, so its rules need no locks.
/// </summary>
internal sealed class RunningMatch
{
    private readonly ActionQueue queue = new();
    private readonly TaskCompletionSource<long[]> end = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly MatchReferee referee;
    private readonly MatchSettlement settlement;
    private readonly MatchRules rules;
    private bool isPaid;

    /// <param name="onMissing">Called with the missing players if the match can't begin, before the other players are told.</param>
    public RunningMatch(MatchServer server, Matching.Result match, MatchMember[] members, Action<long[]>? onMissing = null)
    {
        (this.server, this.match, this.members) = (server, match, members);
        referee = new(server.records, match, server.FindWorkQueues(match).referees, server.CreateWorkBudget(match));
        settlement = new(server.gameServer, match);
        rules = new(match, members, new MatchClock(() => server.now), Judge, Settle, onMissing);
    }

    public readonly MatchServer server;
    public readonly Matching.Result match;
    public readonly MatchMember[] members;

    public bool hasComputers => Array.Exists(members, member => !member.isPerson);

    /// <summary>The network address of the first player.</summary>
    public string address => server.GetAddress(members[0].person);

    /// <summary>Completes when the match is closed, and returns the winners.</summary>
    public Task<long[]> ended => end.Task;

    /// <summary>Adds the client of the computer players, and lets everybody load the match.</summary>
    public void Open()
    {
        server.matches.Add(this);
        foreach (var member in members)
            if (!member.isPerson) BotClient.Join(this, member);
        Do(rules.Begin);
        server.matches.EndTooMany();
    }

    /// <summary>Sets the client of a member, and disconnects their previous one.</summary>
    public void Enter(MatchMember member, IClient client) => Do(() =>
    {
        if (member.client != client) member.client?.Close();
        member.client = client;
    });

    /// <summary>Called when another client of the member connects. If the member can return to the match, that client is told.</summary>
    public void Invite(MatchMember member, IClient client) => Do(() => rules.Invite(member, client));

    public void Receive(MatchMember member, Message message) => Do(() => rules.Handle(member, message));

    /// <summary>Called when a connection is lost. The member can return with a new client.</summary>
    public void OnLost(MatchMember member, IClient client) => Do(() =>
    {
        if (member.client != client) return;
        member.LoseConnection();
        rules.Update();
    });

    /// <summary>Called when the member has left for good.</summary>
    public void Leave(MatchMember member) => Do(() => rules.OnLeft(member));

    /// <summary>Runs an action on the match's spectators, in the match's queue.</summary>
    public void ChangeAudience(Action<MatchSpectators> change) => Do(() => change(rules.matchSpectators));

    /// <summary>Called regularly. Nobody loses while this server is cut off and no player can reach it.</summary>
    public void Update() => Do(() =>
    {
        if (!server.gameServer.otherServers.isCutOff || !rules.isDeserted) rules.Update();
    });

    /// <summary>Called when the server shuts down. Players who have won or lost by now still get their rewards.</summary>
    public void End() => Do(() => rules.JudgeAll(SettleAll));

    /// <summary>Called after this server was cut off. Ends the match if none of its players is connected any more.</summary>
    public void EndDeserted() => Do(() =>
    {
        if (rules.isDeserted) rules.JudgeDeserted(SettleAll);
    });

    /// <summary>Ends the match, since its custom map needs too much computing time.</summary>
    public void EndOverloaded(InvalidDataException reason) => Do(() =>
    {
        if (ended.IsCompleted) return;
        Log.Warning($"Ended match {match.roomId}, because its custom map needs too much computing time: {reason.Message}");
        rules.NotifyOverload();
        Close();
    });

    /// <summary>Ends the match without a result. Members who reconnect are told that it is over.</summary>
    public void Abort() => Do(() =>
    {
        foreach (var member in members) member.client?.Close();
        Close();
    });

    private void Do(Action action) => queue.Do(() =>
    {
        action();
        if (rules.hasBegun && !isPaid) Begin();
        if (rules.isOver) Close();
    });

    /// <summary>Called when everybody has loaded the match. Its rewards count for this day, and players pay for it now.</summary>
    private void Begin()
    {
        isPaid = true;
        settlement.Begin();
        var idempotencyKey = $"{Guid.NewGuid()}"; // random: if a client could use this id for another call first, the payment would count as made
        foreach (var user in match.connectedPlayers.Where(player => !player.isBot).Select(player => player.user))
            Background.RetryUntilSaved(() => server.gameServer.playerDocumentUpdates.Pay(user.id, user.hero, match, idempotencyKey))
                .LogErrors($"Player {user.id} couldn't pay for match {match.roomId}");
    }

    /// <summary>Runs the referee to the start of a tick, in parallel with the match.</summary>
    private void Judge(long tick, NetworkPackage[] commands, Action<ReplaySnapshot> answer) => Await(referee.PlayUntil(tick, commands), answer);

    private void Settle(MatchMember member, ReplaySnapshot snapshot, Action<Message[]> answer)
        => Await(settlement.Settle(member.person, snapshot), answer);

    private void SettleAll(ReplaySnapshot snapshot)
    {
        var people = members.Where(member => member.isPerson);
        Await(Task.WhenAll(people.Select(member => settlement.Settle(member.person, snapshot))), _ => Close());
    }

    /// <summary>Passes the result of parallel work to the match's queue. If the work fails, the match can't continue.</summary>
    private void Await<T>(Task<T> work, Action<T> answer) => work.ContinueWith(_ => Do(() =>
    {
        if (work.IsCompletedSuccessfully)
        {
            answer(work.Result);
            return;
        }
        if (match.pack != null && work.Exception?.GetBaseException() is InvalidDataException reason)
        {
            EndOverloaded(reason);
            return;
        }
        Log.Error($"Ended match {match.roomId} without a result, because the server couldn't judge it", work.Exception);
        Abort();
    }), TaskScheduler.Default);

    private void Close()
    {
        if (!end.TrySetResult(settlement.winners)) return;
        rules.Close();
        server.matches.Remove(this);
    }
}
