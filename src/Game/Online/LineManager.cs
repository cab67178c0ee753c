using System.Collections;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Keeps a connection to the server open for as long as the game runs, so that the server can send messages at any time. A lost connection is opened
/// again automatically. During a match, the match opens it again.
/// </summary>
public sealed class LineManager : BaseManager<LineManager>
{
    // Seconds between two attempts to connect. The pause grows after each failure, but only slowly, because most servers are back after some seconds.
    private const double ShortestPause = 1, LongestPause = 60, Growth = 1.5;

    /// <summary>
    /// Seconds after which the request for the server's address is repeated. If there are several servers, the first request may have reached one
    /// that hangs.
    /// </summary>
    private const double LongestAnswer = 4;

    private OngoingMatch? lastMatch;
    private double pause = ShortestPause;

    /// <summary>When the next attempt starts; null while there is a connection, or one is being opened.</summary>
    private double? nextTry;

    /// <summary>The number of responses that have contained an address.</summary>
    private int waysFound;

    public LineManager()
    {
        server = new(line, GameClock.GetTimePassed)
        {
            findWay = hear => NetworkManager.FindLine(answer => hear(MatchAddress.Of(answer.data))),
        };
        server.Hear(MessageName.Connected, () => (pause, nextTry) = (ShortestPause, null));
        server.Hear(MessageName.onDisconnect, OnLost);
        server.Hear(MessageName.Disconnected, TryLater);
        server.Hear<OngoingMatchTO>(MessageName.onMatchGoesOn,
            news => lastMatch = new(news.match, server.address!, Frame.RealTime + news.timeToReturn / 1000.0));
    }

    /// <summary>Opens a connection. Tests can replace the network by a server in the same process.</summary>
    public static Func<IMatchLine> OpenLine { get; set; } = OpenThroughNetwork;

    public SlowLine line { get; } = new(OpenLine(), GameClock.GetTimePassed);

    public MultiplayerManager server { get; }

    /// <summary>The match in which the player was when the game was killed; null if they can't return to it.</summary>
    public OngoingMatch? ongoingMatch => Frame.RealTime < lastMatch?.end ? lastMatch : null;

    /// <summary>Opens a connection through the network.</summary>
    public static IMatchLine OpenThroughNetwork() => new TcpConnector(() => UsersManager.context.dialler, GameClock.source);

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
            lastMatch = null; // the player has returned to this match, or plays another one
            pause = ShortestPause; // attempts that failed during a match don't lengthen the pause afterwards
            return;
        }
        server.Update(battleTick: null);
        if (Frame.RealTime >= nextTry && !OfflineManager.IsOfflineMode()) Open();
    }

    protected override void OnDestroy() => server.Disconnect();

    /// <summary>
    /// Requests the address of the match server, and connects to it. This is done for each connection, because the server may have moved. The
    /// response also contains a new ticket, by which the match server recognises the player. A restarted server has forgotten the old one.
    /// </summary>
    private void Open()
    {
        nextTry = Frame.RealTime + LongestAnswer;
        line.isLogged = DatabaseManager.GetFilteredFirst<SettingsBoard>() is { logTcp: true };
        var before = waysFound;
        NetworkManager.FindLine(answer =>
        {
            if (waysFound != before) return; // another request was faster
            nextTry = null;
            var found = MatchAddress.Of(answer.data);
            if (found != null) waysFound++;
            if (found != null && server.match == null) server.Connect(found);
            else if (!server.isWelcome) TryLater();
        });
    }

    /// <summary>
    /// Called when the connection was lost. If it died without a message, then the other connections to this server are dead, too, or the server is
    /// gone. The player's own server is an exception: there is no network in between, so a silent server is only busy.
    /// </summary>
    private void OnLost(Message loss)
    {
        TryLater();
        if (loss.msg != IMatchLine.Silence || ChosenServer.address == null) return;
        HttpSender.OpenAnew();
        if (server.match == null) OfflineManager.instance.OnSilence();
    }

    private void TryLater()
    {
        nextTry = Frame.RealTime + pause;
        pause = double.Min(Growth * pause, LongestPause);
    }

    /// <param name="end">The time by <see cref="Frame.RealTime"/> until which the player can return.</param>
    public sealed record OngoingMatch(Matching.Result match, MatchAddress address, double end)
    {
        public float secondsLeft => (float)double.Max(0, end - Frame.RealTime);
    }
}
