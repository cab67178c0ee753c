using Server.Battles.Judging;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>All rules by which the server leads a match, and which message concerns which of them.</summary>
internal sealed class MatchRules
{
    /// <summary>The answer to those who want to come back into a match that nobody plays any more.</summary>
    public static readonly Message noWayBack
        = new(MessageName.onSyncComplete, JSON.Serialize(new SyncComplete { error = "This match is over" }));

    /// <summary>How many ticks the match is judged beyond the last command.</summary>
    private const int Moment = 30;

    /// <summary>What all people have left after fewer ticks was no match yet, unless somebody watches.</summary>
    private const int ShortestMatch = 900;

    /// <summary>
    /// How much each person may say: thirty commands a second, and what a client says by itself. That is more than people can do with their hands,
    /// and too little to disturb the others.
    /// </summary>
    private const int WordsPerSecond = 33, WordsAtOnce = 100;

    /// <summary>
    /// How long a word is. An order to a few buildings is one. The others hear all of it, keep it, and hear it once more when they come back.
    /// </summary>
    private const int CharactersPerWord = 128;

    /// <summary>How many words it costs to come back, since a member who does so is told all that has happened.</summary>
    private const int CostOfReturn = 25;

    private readonly Matching.Result match;
    private readonly Member[] members;
    private readonly MatchClock clock;
    private readonly Dictionary<Member, Allowance> allowances;

    // each rule may use those before it
    private readonly Loading loading;
    private readonly SyncedTick synced;
    private readonly Commands commands;
    private readonly Absences absences;
    private readonly Pause pause;
    private readonly Corrections corrections;
    private readonly Agreement agreement;
    private readonly Ending ending;
    private readonly Action<long, Action<JudgedMatch>> judge;
    private bool isClosed, isAbandoned;

    /// <summary>The latest tick of which anybody has told.</summary>
    private long lastTick;

    /// <param name="judge">Hears how the match stands at the start of a tick, with the commands that have come since the last time.</param>
    /// <param name="settle">Hears later what the client of somebody whose match is over is told.</param>
    /// <param name="onMissing">Hears without whom the match can't begin, before the others do.</param>
    public MatchRules(Matching.Result match, Member[] members, MatchClock clock, Action<long, NetworkPackage[], Action<JudgedMatch>> judge,
        Action<Member, JudgedMatch, Action<Message[]>> settle, Action<long[]>? onMissing = null)
    {
        (this.match, this.members, this.clock) = (match, members, clock);
        allowances = members.Where(member => member.isPerson)
            .ToDictionary(member => member, _ => new Allowance(() => clock.now, WordsPerSecond, WordsAtOnce));
        loading = new(match, members, clock, onMissing);
        synced = new(members, clock);
        commands = new(members, clock, synced);
        absences = new(match, members, clock, synced, commands);
        pause = new(match, members, clock);
        corrections = new(clock, synced);
        this.judge = (tick, answer) => judge(tick, commands.TakeNew(), answer);
        agreement = new(members, clock, synced, corrections, this.judge, isLedAlong: match.pack != null);
        ending = new(members, clock, synced, absences, this.judge, settle);
        audience = new(match, members, clock, commands);
    }

    /// <summary>Whoever only watches. No rule knows of them.</summary>
    public Audience audience { get; }

    /// <summary>Whether everybody has loaded the match.</summary>
    public bool hasBegun => clock.isSet;

    /// <summary>Whether the match can't begin, or every person has got what it has brought.</summary>
    public bool isOver => loading.hasFailed || ending.isOver || isAbandoned;

    /// <summary>Whether some could still win or lose, and none of them is there.</summary>
    public bool isDeserted
    {
        get
        {
            var undecided = Array.FindAll(members, member => member is { isPerson: true, isOver: false });
            return clock.isSet && undecided.Length > 0 && Array.TrueForAll(undecided, member => member.client == null || !synced.KeepsUp(member));
        }
    }

    public void Begin() => loading.Begin();

    /// <summary>Time has passed, or somebody has come or gone.</summary>
    public void Update()
    {
        if (isClosed) return;
        if (!clock.isSet)
        {
            loading.Update();
            return;
        }
        synced.Update();
        absences.Update();
        pause.Update();
        agreement.Update();
        ending.Update();
        audience.Update();
    }

    public void Hear(Member member, Message message)
    {
        if (member.client == null || !MayTalk(member, message)) return;
        switch (message.func)
        {
            case MessageName.NotifyGame when clock.isSet:
                if (!commands.Give(member, message.msg)) corrections.OnWrongTime(member);
                break;
            case MessageName.Ping when Read<PingTO>(message) is { } ping:
                OnPing(member, ping);
                break;
            case MessageName.StateData when Read<StateData>(message) is { } state:
                agreement.OnState(member, state);
                break;
            case MessageName.SetProgress when !clock.isSet && Read<SetProgressData>(message) is { } progress:
                loading.OnProgress(member, progress);
                break;
            case MessageName.SetClock when clock.isSet && Read<ClockTO>(message) is { } wish:
                pause.OnWish(member, wish);
                break;
            case MessageName.MatchReconnect when Read<ReconnectTO>(message) is { } wish:
                OnReturned(member, wish);
                break;
            case MessageName.BattleResults when clock.isSet && Read<BattleResultsTO>(message) is { } results:
                Note(member, results.tick);
                ending.OnResults(member);
                break;
        }
    }

    /// <summary>Somebody who is lost can come back with this client.</summary>
    public void Invite(Member member, IClient client)
    {
        if (!isClosed && clock.isSet && absences.GetTimeToReturn(member) is { } time)
            client.Send(new(MessageName.onMatchGoesOn, JSON.Serialize(new OngoingMatchTO { match = match, timeToReturn = time })));
    }

    public void OnLeft(Member member)
    {
        member.LoseLine();
        if (clock.isSet && !isClosed) absences.GiveUp(member);
        if (clock.isSet && Array.TrueForAll(members, other => !other.isPerson || other is { isOver: true, client: null })) OnAllLeft();
        if (!isAbandoned) Update();
    }

    /// <summary>Nothing more can come. Asks how the match stands with all that is here, a moment after the last command.</summary>
    public void JudgeAll(Action<JudgedMatch> answer) => judge(clock.tick + Moment, answer);

    /// <summary>All have gone. Asks how the match stood then.</summary>
    public void JudgeDeserted(Action<JudgedMatch> answer) => judge(lastTick + Moment, answer);

    /// <summary>The server can't lead the match any more. All who play or watch hear why it ends.</summary>
    public void TellOfOverload()
    {
        var news = new Message(MessageName.onOverload);
        foreach (var member in members) member.Send(news);
        audience.Tell(news);
    }

    /// <summary>Nobody hears anything more of this match. People can play another one on the same line.</summary>
    public void Close()
    {
        isClosed = true;
        audience.Close();
        foreach (var member in members)
        {
            if (!member.isPerson) member.client?.Close();
            member.LoseLine();
        }
    }

    /// <summary>
    /// Whether there is time for a message. A member who comes back too often has to go: they would wait for the answer, and a new line lets them ask
    /// again.
    /// </summary>
    private bool MayTalk(Member member, Message message)
    {
        var isReturn = message.func == MessageName.MatchReconnect;
        var words = isReturn ? CostOfReturn : 1 + message.msg.Length / CharactersPerWord;
        if (!allowances.TryGetValue(member, out var allowance) || allowance.Take(words)) return true;
        if (!isReturn) return false;
        member.client!.Close();
        member.LoseLine();
        return false;
    }

    /// <summary>
    /// All people have left, and only the referee still has to do with the match. Nobody sees what the computer players do there, and it takes
    /// memory.
    /// </summary>
    private void OnAllLeft()
    {
        // to judge what brings nothing takes longer than to begin the next one, and all who have left could do so again and again
        isAbandoned = match.isAmongFriends && clock.tick < ShortestMatch && audience.isEmpty;
        if (Array.Find(members, member => !member.isPerson) is not { } computers) return;
        computers.isOver = true;
        computers.client?.Close();
        computers.LoseLine();
    }

    private void OnPing(Member member, PingTO ping)
    {
        member.Send(new(MessageName.onPing, $"[{ping.ms},{clock.now}]"));
        Note(member, ping.tick);
    }

    /// <summary>The client has told where it is, unless it isn't in the match at this moment.</summary>
    private void Note(Member member, long tick)
    {
        if (!clock.isSet || tick <= 0) return;
        member.tick = long.Min(tick, clock.tick);
        lastTick = long.Max(lastTick, member.tick.Value);
        synced.Update();
        corrections.OnNoted(member);
    }

    /// <summary>Tells a client all that it has missed. Until the match begins, that is nothing.</summary>
    private void OnReturned(Member member, ReconnectTO wish)
    {
        if (isClosed || wish.roomId != match.roomId)
        {
            member.Send(noWayBack);
            return;
        }
        if (clock.isSet) member.Send(new(MessageName.onProgressReady, JSON.Serialize(new LoadedTO { gameStartTime = clock.startTime })));
        member.returnTick = clock.tick;
        absences.OnReturned(member);
        commands.Repeat(member, wish.lastTick);
        member.Send(new(MessageName.onSyncComplete, JSON.Serialize(new SyncComplete { error = "" })));
        audience.Greet(member);
    }

    private static T? Read<T>(Message message) where T : class => JSON.Deserialize<T>(message.msg);
}
