using Server.Battles.Judging;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>All rules by which the server runs a match. Passes each message to the rules that it concerns.</summary>
internal sealed class MatchRules
{
    /// <summary>The answer to clients that can't enter a match, usually because it is over.</summary>
    public static readonly Message matchIsOver = new(MessageName.onSyncComplete, JSON.Serialize(new SyncComplete { error = "This match is over" }));

    /// <summary>How many ticks the referee plays on when the server ends a match.</summary>
    private const int ExtraTicks = 30;

    /// <summary>A match among friends that all people leave before this tick isn't judged, unless somebody watches.</summary>
    private const int ShortestMatch = 900;

    /// <summary>
    /// How many messages each person can send per second, and at once. Nobody gives thirty commands per second by hand, and clients send a few
    /// messages by themselves.
    /// </summary>
    private const int MessagesPerSecond = 33, MessagesAtOnce = 100;

    /// <summary>
    /// A message with at least this many characters counts as several, since long commands also burden the other clients. An order to one or two
    /// buildings is shorter.
    /// </summary>
    private const int CharactersPerMessage = 128;

    /// <summary>How many messages a reconnect counts as, since the member is sent everything that has happened.</summary>
    private const int CostOfReturn = 25;

    private readonly Matching.Result match;
    private readonly MatchMember[] members;
    private readonly MatchClock clock;
    private readonly Dictionary<MatchMember, RateLimit> rateLimits;

    // each rule may use those before it
    private readonly Loading loading;
    private readonly SyncedTick synced;
    private readonly MatchCommands commands;
    private readonly DisconnectedPlayers disconnectedPlayers;
    private readonly Pause pause;
    private readonly DesyncRecovery desyncRecovery;
    private readonly DesyncDetector desyncDetector;
    private readonly Ending ending;
    private readonly Action<long, Action<ReplaySnapshot>> judge;
    private bool isClosed, isAbandoned;

    /// <summary>
    /// The latest tick that the client of any person has reported. Reports from computer players don't count, since they play on while all people are
    /// disconnected.
    /// </summary>
    private long lastTick;

    /// <param name="judge">
    /// Runs the referee to the start of a tick, with the commands added since the last call, and calls back with the state there.
    /// </param>
    /// <param name="settle">Saves a player's rewards, and calls back later with the messages for their client.</param>
    /// <param name="onMissing">Called with the missing players if the match can't begin, before the other players are told.</param>
    public MatchRules(Matching.Result match, MatchMember[] members, MatchClock clock, Action<long, NetworkPackage[], Action<ReplaySnapshot>> judge,
        Action<MatchMember, ReplaySnapshot, Action<Message[]>> settle, Action<long[]>? onMissing = null)
    {
        (this.match, this.members, this.clock) = (match, members, clock);
        rateLimits = members.Where(member => member.isPerson)
            .ToDictionary(member => member, _ => new RateLimit(() => clock.now, MessagesPerSecond, MessagesAtOnce));
        loading = new(match, members, clock, onMissing);
        synced = new(members, clock);
        commands = new(members, clock, synced);
        disconnectedPlayers = new(match, members, clock, synced, commands);
        pause = new(match, members, clock);
        desyncRecovery = new(clock, synced);
        this.judge = (tick, answer) => judge(tick, commands.TakeNew(), answer);
        desyncDetector = new(members, clock, synced, desyncRecovery, this.judge, isLedAlong: match.pack != null);
        ending = new(members, clock, synced, disconnectedPlayers, this.judge, settle);
        matchSpectators = new(match, members, clock, commands);
    }

    /// <summary>The spectators. The other rules know nothing of them.</summary>
    public MatchSpectators matchSpectators { get; }

    /// <summary>Whether everybody has loaded the match.</summary>
    public bool hasBegun => clock.isSet;

    /// <summary>Whether the match couldn't begin, was abandoned, or all people have their rewards.</summary>
    public bool isOver => loading.hasFailed || ending.isOver || isAbandoned;

    /// <summary>Whether some players could still win or lose, and none of them is connected.</summary>
    public bool isDeserted
    {
        get
        {
            var undecided = Array.FindAll(members, member => member is { isPerson: true, isFinished: false });
            return clock.isSet && undecided.Length > 0 && Array.TrueForAll(undecided, member => member.client == null || !synced.KeepsUp(member));
        }
    }

    public void Begin() => loading.Begin();

    /// <summary>Called regularly, and when a member has disconnected or left.</summary>
    public void Update()
    {
        if (isClosed) return;
        if (!clock.isSet)
        {
            loading.Update();
            return;
        }
        synced.Update();
        disconnectedPlayers.Update();
        pause.Update();
        desyncDetector.Update();
        ending.Update();
        matchSpectators.Update();
    }

    public void Handle(MatchMember member, Message message)
    {
        if (member.client == null || !TryCountMessage(member, message)) return;
        switch (message.func)
        {
            case MessageName.NotifyGame when clock.isSet:
                if (!commands.Give(member, message.msg)) desyncRecovery.OnWrongTime(member);
                break;
            case MessageName.Ping when Read<PingTO>(message) is { } ping:
                OnPing(member, ping);
                break;
            case MessageName.StateData when Read<StateData>(message) is { } state:
                desyncDetector.OnState(member, state);
                break;
            case MessageName.SetProgress when !clock.isSet && Read<SetProgressData>(message) is { } progress:
                loading.OnProgress(member, progress);
                break;
            case MessageName.SetClock when clock.isSet && Read<ClockTO>(message) is { } request:
                pause.OnRequest(member, request);
                break;
            case MessageName.MatchReconnect when Read<ReconnectTO>(message) is { } request:
                OnReturned(member, request);
                break;
            case MessageName.BattleResults when clock.isSet && Read<BattleResultsTO>(message) is { } results:
                Note(member, results.tick);
                ending.OnResults(member);
                break;
        }
    }

    /// <summary>Tells the client of a disconnected player that they can return to the match.</summary>
    public void Invite(MatchMember member, IClient client)
    {
        if (!isClosed && clock.isSet && disconnectedPlayers.GetTimeToReturn(member) is { } time)
            client.Send(new(MessageName.onMatchGoesOn, JSON.Serialize(new OngoingMatchTO { match = match, timeToReturn = time })));
    }

    public void OnLeft(MatchMember member)
    {
        member.LoseConnection();
        if (clock.isSet && !isClosed) disconnectedPlayers.Defeat(member);
        if (clock.isSet && Array.TrueForAll(members, other => !other.isPerson || other is { isFinished: true, client: null })) OnAllLeft();
        if (!isAbandoned) Update();
    }

    /// <summary>Judges the match with all commands received so far. The referee plays on for a moment after the current tick.</summary>
    public void JudgeAll(Action<ReplaySnapshot> answer) => judge(clock.tick + ExtraTicks, answer);

    /// <summary>Judges the match shortly after the last tick that a person's client has reported.</summary>
    public void JudgeDeserted(Action<ReplaySnapshot> answer) => judge(lastTick + ExtraTicks, answer);

    /// <summary>Tells players and spectators that the match ends because it overloads the server.</summary>
    public void NotifyOverload()
    {
        var message = new Message(MessageName.onOverload);
        foreach (var member in members) member.Send(message);
        matchSpectators.Send(message);
    }

    /// <summary>Closes the match, so that it sends nothing more. Players can start another match on the same connection.</summary>
    public void Close()
    {
        isClosed = true;
        matchSpectators.Close();
        foreach (var member in members)
        {
            if (!member.isPerson) member.client?.Close();
            member.LoseConnection();
        }
    }

    /// <summary>
    /// Whether a message is within the limit. A client whose request to return to the match exceeds the limit is disconnected, since it would wait
    /// for an answer forever. It can ask again on a new connection.
    /// </summary>
    private bool TryCountMessage(MatchMember member, Message message)
    {
        var isReturn = message.func == MessageName.MatchReconnect;
        var words = isReturn ? CostOfReturn : 1 + message.msg.Length / CharactersPerMessage;
        if (!rateLimits.TryGetValue(member, out var rateLimit) || rateLimit.Take(words)) return true;
        if (!isReturn) return false;
        member.client!.Close();
        member.LoseConnection();
        return false;
    }

    /// <summary>Called when all people have left. Removes the computer players, which take much memory.</summary>
    private void OnAllLeft()
    {
        // a short match among friends isn't judged: players could start and leave matches faster than the referee replays them
        isAbandoned = match.isAmongFriends && clock.tick < ShortestMatch && matchSpectators.isEmpty;
        if (Array.Find(members, member => !member.isPerson) is not { } computers) return;
        computers.isFinished = true;
        computers.client?.Close();
        computers.LoseConnection();
    }

    private void OnPing(MatchMember member, PingTO ping)
    {
        member.Send(new(MessageName.onPing, $"[{ping.ms},{clock.now}]"));
        Note(member, ping.tick);
    }

    /// <summary>Stores the tick that a client has reported. A client that isn't in the match reports 0.</summary>
    private void Note(MatchMember member, long tick)
    {
        if (!clock.isSet || tick <= 0) return;
        member.tick = long.Min(tick, clock.tick);
        if (member.isPerson) lastTick = long.Max(lastTick, member.tick.Value);
        synced.Update();
        desyncRecovery.OnTickReported(member);
    }

    /// <summary>Called when a client returns to the match. Sends it all commands that it has missed.</summary>
    private void OnReturned(MatchMember member, ReconnectTO request)
    {
        if (isClosed || request.roomId != match.roomId)
        {
            member.Send(matchIsOver);
            return;
        }
        if (clock.isSet) member.Send(new(MessageName.onProgressReady, JSON.Serialize(new LoadedTO { gameStartTime = clock.startTime })));
        member.returnTick = clock.tick;
        disconnectedPlayers.OnReturned(member);
        commands.Repeat(member, request.lastTick);
        member.Send(new(MessageName.onSyncComplete, JSON.Serialize(new SyncComplete { error = "" })));
        matchSpectators.SendCount(member);
    }

    private static T? Read<T>(Message message) where T : class => JSON.Deserialize<T>(message.msg);
}
