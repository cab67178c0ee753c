using System.Collections;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Keeps a connection to the match server open after the sign-in, so that the server can send messages at any time. During a match, the match itself
/// reopens a lost connection.
/// </summary>
public sealed class MatchConnectionManager : BaseManager<MatchConnectionManager>
{
    // The shortest and the longest pause between two attempts to connect, in seconds, and the factor by which the pause grows after each failure.
    private const double MinRetryDelay = 1, MaxRetryDelay = 60, Growth = 1.5;

    /// <summary>
    /// Seconds after which an unanswered request for the match server's address is repeated. If there are several game servers, the first request may
    /// have reached one that hangs.
    /// </summary>
    private const double AnswerTimeout = 4;

    private OngoingMatch? lastMatch;
    private double pause = MinRetryDelay;

    /// <summary>The time of the next attempt, by <see cref="Frame.RealTime"/>; null if none is planned.</summary>
    private double? nextRetry;

    /// <summary>How often <see cref="Open"/> has received the match server's address.</summary>
    private int addressesFound;

    public MatchConnectionManager()
    {
        server = new(connection, ConnectionClock.GetMonotonicTime)
        {
            findAddress = hear => NetworkManager.FindMatchServer(response => hear(MatchAddress.Of(response.data))),
        };
        server.Subscribe(MessageName.Connected, () => (pause, nextRetry) = (MinRetryDelay, null));
        server.Subscribe(MessageName.onDisconnect, OnLost);
        server.Subscribe(MessageName.Disconnected, ScheduleRetry);
        server.Subscribe<OngoingMatchTO>(MessageName.onMatchGoesOn,
            news => lastMatch = new(news.match, server.address!, Frame.RealTime + news.timeToReturn / 1000.0));
    }

    /// <summary>Creates the connection. Tests can replace the network by a server in the same process.</summary>
    public static Func<IMatchConnection> OpenConnection { get; set; } = OpenThroughNetwork;

    public SimulatedLatency connection { get; } = new(OpenConnection(), ConnectionClock.GetMonotonicTime);

    public MultiplayerManager server { get; }

    /// <summary>The running match to which the player can return; null if there is none.</summary>
    public OngoingMatch? ongoingMatch => Frame.RealTime < lastMatch?.end ? lastMatch : null;

    /// <summary>Creates a connection through the network.</summary>
    public static IMatchConnection OpenThroughNetwork() => new TcpConnector(() => UsersManager.context.serverConnector, ConnectionClock.source);

    /// <summary>Tells the server that the player won't return to their match, so that nobody has to wait for them.</summary>
    public void GiveUpMatch()
    {
        if (ongoingMatch != null) server.Send(MessageName.Leave);
        lastMatch = null;
    }

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        Open();
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime)
    {
        if (server.match != null)
        {
            lastMatch = null; // the player returns to this match, or joins another one
            pause = MinRetryDelay; // attempts that failed during a match don't lengthen the pause afterwards
            return;
        }
        server.Update(battleTick: null);
        if (Frame.RealTime >= nextRetry && !OfflineManager.IsOfflineMode()) Open();
    }

    protected override void OnDestroy() => server.Disconnect();

    /// <summary>
    /// Requests the address of the match server and a ticket for it, and connects. Both are requested for each attempt, because the server may have
    /// moved, and a restarted server doesn't know the old ticket.
    /// </summary>
    private void Open()
    {
        nextRetry = Frame.RealTime + AnswerTimeout;
        connection.isLogged = DatabaseManager.GetFilteredFirst<SettingsBoard>() is { logTcp: true };
        var before = addressesFound;
        NetworkManager.FindMatchServer(response =>
        {
            if (addressesFound != before) return; // another request was faster
            nextRetry = null;
            var found = MatchAddress.Of(response.data);
            if (found != null) addressesFound++;
            if (found != null && server.match == null) server.Connect(found);
            else if (!server.isAccepted) ScheduleRetry();
        });
    }

    /// <summary>
    /// Plans the next attempt to connect, because the connection was lost. If another person's server doesn't respond, the HTTP connections to it
    /// may be dead, too, and are replaced. The player's own server is only busy when it doesn't respond.
    /// </summary>
    private void OnLost(Message loss)
    {
        ScheduleRetry();
        if (loss.msg != IMatchConnection.Silence || ChosenServer.address == null) return;
        HttpSender.Reconnect();
        if (server.match == null) OfflineManager.instance.OnNoAnswer();
    }

    private void ScheduleRetry()
    {
        nextRetry = Frame.RealTime + pause;
        pause = double.Min(Growth * pause, MaxRetryDelay);
    }

    /// <param name="end">The time by <see cref="Frame.RealTime"/> until which the player can return.</param>
    public sealed record OngoingMatch(Matching.Result match, MatchAddress address, double end)
    {
        public float secondsLeft => (float)double.Max(0, end - Frame.RealTime);
    }
}
