using KX.Engine;
using Server.Battles.Judging;
using Server.Battles.Rules;
using VL2.Managers.Multiplayer;

namespace Server.Battles;

/// <summary>
/// One match with all who play in it. Whatever happens to it happens one after the other in its own queue, so its rules need no locks.
/// </summary>
internal sealed class RunningMatch
{
    private readonly ActionQueue queue = new();
    private readonly TaskCompletionSource<long[]> end = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private readonly MatchReferee referee;
    private readonly Settlement settlement;
    private readonly MatchRules rules;
    private bool isPaid;

    /// <param name="onMissing">Hears without whom the match can't begin, before the others do.</param>
    public RunningMatch(MatchServer server, Matching.Result match, Member[] members, Action<long[]>? onMissing = null)
    {
        (this.server, this.match, this.members) = (server, match, members);
        referee = new(server.records, match, server.FindWorkshops(match).referees, server.LimitWork(match));
        settlement = new(server.gameServer, match);
        rules = new(match, members, new MatchClock(() => server.now), Judge, Settle, onMissing);
    }

    public readonly MatchServer server;
    public readonly Matching.Result match;
    public readonly Member[] members;

    public bool hasComputers => Array.Exists(members, member => !member.isPerson);

    /// <summary>The address from which the first of those who play here has come.</summary>
    public string address => server.GetAddress(members[0].person);

    /// <summary>Ends when nobody plays here any more, and everybody has got what the match has brought. It tells who has won.</summary>
    public Task<long[]> ended => end.Task;

    /// <summary>Lets everybody load the match. The people have entered before; a client for the computer players comes now.</summary>
    public void Open()
    {
        server.matches.Add(this);
        foreach (var member in members)
            if (!member.isPerson) BotClient.Join(this, member);
        Do(rules.Begin);
        server.matches.EndTooMany();
    }

    /// <summary>
    /// The member comes with a new client: before the match is opened, or to come back into it. Then the client's
    /// <see cref="MessageName.MatchReconnect"/> follows as any other message.
    /// </summary>
    public void Enter(Member member, IClient client) => Do(() =>
    {
        if (member.client != client) member.client?.Close();
        member.client = client;
    });

    /// <summary>The member has opened the game again, which hears so if they are missed here.</summary>
    public void Invite(Member member, IClient client) => Do(() => rules.Invite(member, client));

    public void Receive(Member member, Message message) => Do(() => rules.Hear(member, message));

    /// <summary>The line is gone. The member can come back with a new client.</summary>
    public void OnLost(Member member, IClient client) => Do(() =>
    {
        if (member.client != client) return;
        member.LoseLine();
        rules.Update();
    });

    /// <summary>The member has gone for good, and looks for another match.</summary>
    public void Leave(Member member) => Do(() => rules.OnLeft(member));

    /// <summary>Somebody comes who only watches, or goes.</summary>
    public void OnAudience(Action<Audience> change) => Do(() => change(rules.audience));

    /// <summary>Time has passed. Nobody loses by having no way to a server that is cut off itself.</summary>
    public void Update() => Do(() =>
    {
        if (!server.gameServer.otherServers.isCutOff || !rules.isDeserted) rules.Update();
    });

    /// <summary>The server ends. Whoever has won or lost by now still gets what is theirs.</summary>
    public void End() => Do(() => rules.JudgeAll(SettleAll));

    /// <summary>Ends the match if all who play here have gone, because they have heard that this server is gone.</summary>
    public void EndDeserted() => Do(() =>
    {
        if (rules.isDeserted) rules.JudgeDeserted(SettleAll);
    });

    /// <summary>The server can't play this match any more, since the map that somebody has brought asks for too much.</summary>
    public void BreakOff(InvalidDataException reason) => Do(() =>
    {
        if (ended.IsCompleted) return;
        Log.Warning($"Match {match.roomId} has ended on a map that somebody has brought: {reason.Message}");
        rules.TellOfOverload();
        Close();
    });

    /// <summary>The match can't go on. Members who come back hear that it is over.</summary>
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

    /// <summary>The match takes place. Only now it belongs to a day, and everybody pays what it costs.</summary>
    private void Begin()
    {
        isPaid = true;
        settlement.Begin();
        var press = $"{Guid.NewGuid()}"; // games name their calls themselves, so with one that they can guess they would have paid already
        foreach (var user in match.connectedPlayers.Where(player => !player.isBot).Select(player => player.user))
            Background.Insist(() => server.gameServer.matchWork.Pay(user.id, user.hero, match, press))
                .LogFaults($"{user.id} hasn't paid for match {match.roomId}");
    }

    /// <summary>Lets the referee play to the start of a tick, beside the match.</summary>
    private void Judge(long tick, NetworkPackage[] commands, Action<JudgedMatch> answer) => Await(referee.PlayUntil(tick, commands), answer);

    private void Settle(Member member, JudgedMatch judged, Action<Message[]> answer)
        => Await(settlement.Settle(member.person, judged), answer);

    private void SettleAll(JudgedMatch judged)
    {
        var people = members.Where(member => member.isPerson);
        Await(Task.WhenAll(people.Select(member => settlement.Settle(member.person, judged))), _ => Close());
    }

    /// <summary>What comes of work beside the match comes back into its queue. Without that the match can't go on.</summary>
    private void Await<T>(Task<T> work, Action<T> answer) => work.ContinueWith(_ => Do(() =>
    {
        if (work.IsCompletedSuccessfully)
        {
            answer(work.Result);
            return;
        }
        if (match.pack != null && work.Exception?.GetBaseException() is InvalidDataException reason)
        {
            BreakOff(reason);
            return;
        }
        Log.Error($"Match {match.roomId} can't be judged", work.Exception);
        Abort();
    }), TaskScheduler.Default);

    private void Close()
    {
        if (!end.TrySetResult(settlement.winners)) return;
        rules.Close();
        server.matches.Remove(this);
    }
}
