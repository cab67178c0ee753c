using KX.Engine;
using Server.Battles.Rules;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using AI = VL2.Gameplay.Modules.AI;

namespace Server.Battles;

/// <summary>
/// Plays all computer players of a match: a client like any other, but without a window and within the server. So no changed client of a
/// person can put them to sleep.
/// </summary>
internal sealed class BotClient : IBattleProfile, IBattleClock
{
    /// <summary>How many milliseconds pass from one look at the match to the next.</summary>
    private const int FrameTime = 99;

    /// <summary>How many milliseconds it lives in the past. By then it knows what people do, and seldom has to go back for it.</summary>
    private const int Delay = 99;

    /// <summary>By how many ticks its orders begin later, so that people know of them in time, too.</summary>
    private const int Lead = 7;

    private readonly MatchRecords records;
    private readonly MultiplayerManager line;
    private readonly MatchClient server;
    private readonly WorkBudget? budget;
    private ServerLink? link;

    /// <summary>A person who plays with nobody but computer players has stopped the time.</summary>
    private bool isResting;

    /// <param name="budget">None on maps that are known to be sound.</param>
    public BotClient(MatchRecords records, IMatchLine line, Func<long> getLocalTime, WorkBudget? budget = null)
    {
        (this.records, this.budget) = (records, budget);
        this.line = new(line, getLocalTime) { endsWithMatch = true };
        server = this.line.BeginMatch();
        server.Hear<Matching.Result>(MessageName.onReady, Load);
        server.Hear<LoadedTO>(MessageName.onProgressReady, ready => Start(ready.gameStartTime));
        server.Hear<ClockTO>(MessageName.SetClock, clock => isResting = clock.isPaused);
        server.Hear(MessageName.onDisconnect, () => isOver = true);
    }

    /// <summary>The match that it plays, once that is loaded.</summary>
    public Battle? battle { get; private set; }

    /// <summary>The match is closed.</summary>
    public bool isOver { get; private set; }

    /// <summary>Lets a new client play in a match until that is closed. It has its own time, so it holds up nobody there.</summary>
    public static void Join(RunningMatch running, Member member)
    {
        var line = new LinePair(Accept, () => running.server.now);
        line.Connect(new("", 0, ""));
        var players = new BotClient(running.server.records, line, () => running.server.now, running.server.LimitWork(running.match));
        _ = players.Live(running.server.gameServer.clock, running.server.FindWorkshops(running.match).computerPlayers, running.BreakOff);

        void Accept(LocalClient client)
        {
            client.onMessage = message => running.Receive(member, message);
            client.onLost = () => running.OnLost(member, client);
            running.Enter(member, client);
        }
    }

    /// <summary>Plays a frame.</summary>
    public void Update()
    {
        isOver |= battle == null && !line.IsConnected(); // to load a match from which all have gone would only keep others waiting for theirs
        if (isOver) return;
        budget?.Begin();
        if (link == null) server.Update();
        else link.Update();
        if (!isResting) battle?.clock.UpdateTick();
    }

    long IBattleClock.now => server.time.GetServerTime() - Delay;

    /// <summary>Only computer players play here.</summary>
    bool IBattleProfile.IsLocalUser(long userId) => userId < 0;

    /// <summary>
    /// Plays until the match is closed. What goes wrong in one match ends there: it goes on as without a player whose line is lost.
    /// </summary>
    /// <param name="workshop">When it has too much to do, computer players think less often, and nobody else notices.</param>
    /// <param name="breakOff">Nobody can play on, since the map asks for too much.</param>
    private async Task Live(TimeProvider time, Workshop workshop, Action<InvalidDataException> breakOff)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(FrameTime), time);
        try
        {
            while (!isOver && await timer.WaitForNextTickAsync()) await workshop.Do(Update);
        }
        catch (InvalidDataException error) when (budget != null)
        {
            breakOff(error);
        }
        catch (Exception error)
        {
            Log.Error($"The computer players of a match have failed: {error.Message}", error);
            line.Disconnect();
        }
    }

    private void Load(Matching.Result match)
    {
        link = new(server, new("", 0, ""), match.roomId);
        var host = new BattleHost
        {
            clock = this,
            server = link,
            profile = this,
            createModule = (slot, battle) => slot == ModuleSlot.AI ? new AI.Module(battle) : null,
        };
        if (budget != null) host.work = budget;
        battle = new(records.Create(match, match.CreateParameters()), host);
        battle.network.KeepFewStates(Agreement.Period); // most of the memory that a match takes is for them
        battle.network.lead = Lead;
        battle.Load();
        server.SetProgress(1, completed: true);
    }

    private void Start(long time)
    {
        link!.Attach(battle!);
        battle!.StartAt(time);
    }
}
