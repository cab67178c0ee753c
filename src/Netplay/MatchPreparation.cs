using KX.Engine;
using VL2.Gameplay;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// Leads a client from "play" into the running match, without any window: whoever shows something looks at it or listens.
/// </summary>
public sealed class MatchPreparation
{
    /// <summary>Seconds to look at those whom one meets.</summary>
    private const float Countdown = 2;

    private readonly MultiplayerManager? server;
    private readonly Matching.Parameters parameters;
    private readonly Func<Battle> load;

    private MatchAddress address = null!;
    private ServerLink? link;
    private float countdown;
    private long? startTime;

    /// <param name="load">Builds the match, in which a client can do what it likes; the link leads to the others.</param>
    public MatchPreparation(MultiplayerManager server, Matching.Parameters parameters, Func<Matching.Result, ServerLink, Battle> load)
    {
        (this.server, this.parameters) = (server, parameters);
        this.load = () => load(result!, link = new(server, address, result!.roomId));
    }

    /// <summary>For a match on this machine alone: it is known who plays, and nobody else has to load it.</summary>
    public MatchPreparation(Matching.Result known, Matching.Parameters parameters, Func<Battle> load)
    {
        (this.parameters, this.load) = (parameters, load);
        (result, state) = (known, State.Loading);
    }

    public event Action<State>? Changed;

    public enum State
    {
        /// <summary>Nobody is known yet.</summary>
        Matching,

        /// <summary>Everybody is known, and it will begin in a moment.</summary>
        Found,
        Loading,
        WaitingForOthers,

        /// <summary>The match goes on by itself.</summary>
        Started,

        /// <summary>The player has gone, or the way to the server is lost.</summary>
        Left,
    }

    public State state { get; private set; }

    /// <summary>Who plays where, as far as it is known.</summary>
    public Matching.Result? result { get; private set; }

    /// <summary>How far each of them has loaded the match.</summary>
    public ProgressData progress { get; private set; } = new();

    /// <summary>Once it is loaded.</summary>
    public Battle? battle { get; private set; }

    /// <summary>Looks for others on a match server.</summary>
    public void Search(MatchAddress address)
    {
        if (server == null || state != State.Matching) return; // the player has gone meanwhile
        this.address = address;
        server.onConnected = () => server.Match(parameters);
        server.onUpdate = found => result = found;
        server.onReadyToCountdown = OnFound;
        server.onReady = OnReady;
        server.onProgressUpdate = loaded => progress = loaded;
        server.onProgressReady = loaded => startTime = loaded.gameStartTime;
        server.onDisconnectFromServer = Leave;
        server.Connect(address);
    }

    /// <summary>Once for each frame until the match has started.</summary>
    public void Update(float elapsed)
    {
        server?.Update();
        if (state == State.Found && countdown > 0 && (countdown -= elapsed) <= 0) server!.Ready();
        else if (state == State.Loading) Load();
        else if (state == State.WaitingForOthers && startTime is { } time) Start(time);
    }

    /// <summary>The one way out, whatever has happened so far.</summary>
    public void Leave()
    {
        if (state is State.Started or State.Left) return;
        server?.Disconnect();
        Change(State.Left);
    }

    private void OnFound()
    {
        countdown = parameters.withoutMatchingTimeout || result?.isShared == false ? float.Epsilon : Countdown;
        Change(State.Found);
    }

    private void OnReady(Matching.Result final)
    {
        result = final;
        Change(State.Loading);
    }

    private void Load()
    {
        try
        {
            battle = load();
        }
        catch (Exception error) when (server != null)
        {
            Log.Error($"The match server wants a match that can't be made here: {error.Message}", error);
            Leave();
            return;
        }
        if (server == null) startTime = battle.clock.GetTimeToMatchStart(useTimeout: !parameters.withoutGameplayTimeout);
        else server.SetProgress(1, completed: true);
        Change(State.WaitingForOthers);
    }

    private void Start(long time)
    {
        link?.Attach(battle!);
        battle!.StartAt(time);
        Change(State.Started);
    }

    private void Change(State next)
    {
        state = next;
        Changed?.Invoke(next);
    }
}
