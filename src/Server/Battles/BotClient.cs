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
/// Plays all computer players of a match. It is a client like any other, but runs without a window inside the server, so that a manipulated client
/// can't stop the computer players.
/// </summary>
internal sealed class BotClient : ILocalPlayers, IBattleClock
{
    /// <summary>Milliseconds between two updates.</summary>
    private const int FrameTime = 99;

    /// <summary>
    /// How many milliseconds this client lags behind the server. By then it has received most orders of people, and seldom needs a rollback.
    /// </summary>
    private const int Delay = 99;

    /// <summary>By how many ticks the orders of computer players are delayed, so that the clients of people receive them in time.</summary>
    private const int Lead = 7;

    private readonly MatchRecords records;
    private readonly MultiplayerManager connection;
    private readonly MatchClient server;
    private readonly CpuTimeBudget? budget;
    private MatchServerLink? link;

    /// <summary>Whether a person who plays only against computer players has paused the match.</summary>
    private bool isPaused;

    /// <param name="budget">Limits the computing time; null for the game's own maps, which need no limit.</param>
    public BotClient(MatchRecords records, IMatchConnection connection, Func<long> getLocalTime, CpuTimeBudget? budget = null)
    {
        (this.records, this.budget) = (records, budget);
        this.connection = new(connection, getLocalTime) { endsWithMatch = true };
        server = this.connection.BeginMatch();
        server.Subscribe<Matching.Result>(MessageName.onReady, Load);
        server.Subscribe<LoadedTO>(MessageName.onProgressReady, ready => Start(ready.gameStartTime));
        server.Subscribe<ClockTO>(MessageName.SetClock, clock => isPaused = clock.isPaused);
        server.Subscribe(MessageName.onDisconnect, () => isOver = true);
    }

    /// <summary>The battle, once it is loaded.</summary>
    public Battle? battle { get; private set; }

    /// <summary>Whether the match is closed.</summary>
    public bool isOver { get; private set; }

    /// <summary>Connects a new client to a match. The client then runs in the background until the match is closed.</summary>
    public static void Join(RunningMatch running, MatchMember member)
    {
        var connection = new LocalConnection(Accept, () => running.server.now);
        connection.Connect(new("", 0, ""));
        var players = new BotClient(running.server.records, connection, () => running.server.now, running.server.CreateWorkBudget(running.match));
        _ = players.RunAsync(running.server.gameServer.clock, running.server.FindWorkQueues(running.match).computerPlayers, running.EndOverloaded);

        void Accept(AcceptedLocalClient client)
        {
            client.onMessage = message => running.Receive(member, message);
            client.onLost = () => running.OnLost(member, client);
            running.Enter(member, client);
        }
    }

    /// <summary>Runs one frame.</summary>
    public void Update()
    {
        isOver |= battle == null && !connection.IsConnected(); // loading a match that everybody has left would only delay others
        if (isOver) return;
        budget?.Begin();
        if (link == null) server.Update();
        else link.Update();
        if (!isPaused) battle?.clock.UpdateTick();
    }

    long IBattleClock.now => server.time.GetServerTime() - Delay;

    /// <summary>All players with negative ids, which are the computer players, belong to this client.</summary>
    bool ILocalPlayers.IsLocalUser(long userId) => userId < 0;

    /// <summary>Runs until the match is closed. If this client fails, the match continues as if a player had lost their connection.</summary>
    /// <param name="workQueue">The threads on which the client runs. When they are overloaded, computer players think less often.</param>
    /// <param name="endOverloaded">Ends the match for everybody, called when the map needs too much computing time.</param>
    private async Task RunAsync(TimeProvider time, WorkQueue workQueue, Action<InvalidDataException> endOverloaded)
    {
        using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(FrameTime), time);
        try
        {
            while (!isOver && await timer.WaitForNextTickAsync()) await workQueue.Do(Update);
        }
        catch (InvalidDataException error) when (budget != null)
        {
            endOverloaded(error);
        }
        catch (Exception error)
        {
            Log.Error($"The computer players of a match failed: {error.Message}", error);
            connection.Disconnect();
        }
    }

    private void Load(Matching.Result match)
    {
        link = new(server, new("", 0, ""), match.roomId);
        var host = new BattleServices
        {
            clock = this,
            server = link,
            localPlayers = this,
            createModule = (slot, battle) => slot == ModuleSlot.AI ? new AI.Module(battle) : null,
        };
        if (budget != null) host.watchdog = budget;
        battle = new(records.Create(match, match.CreateParameters()), host);
        battle.network.SetStatePeriod(DesyncDetector.Period); // they take most of the memory of a match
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
