using System.Collections;
using KX.Engine;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Online;

/// <summary>
/// Keeps one line to the server open for as long as the game is, so that the server can tell something at any moment. When the line is lost, this
/// looks for the way back, unless somebody plays a match on it: matches do so themselves.
/// </summary>
public sealed class LineManager : BaseManager<LineManager>
{
    // Seconds from one try to the next. The pauses grow with each that fails, but slowly: most servers that go are back after some seconds.
    private const double ShortestPause = 1, LongestPause = 60, Growth = 1.5;

    /// <summary>Seconds after which the question is asked once more: of several servers the one that hangs may have got it.</summary>
    private const double LongestAnswer = 4;

    private OngoingMatch? lastMatch;
    private double pause = ShortestPause;

    /// <summary>When the next try begins; null while there is a line, or one is on its way.</summary>
    private double? nextTry;

    /// <summary>How many answers have named a way.</summary>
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

    /// <summary>Opens a line. A test can let a server within the process take the place of the network.</summary>
    public static Func<IMatchLine> OpenLine { get; set; } = OpenThroughNetwork;

    public SlowLine line { get; } = new(OpenLine(), GameClock.GetTimePassed);

    public MultiplayerManager server { get; }

    /// <summary>The match in which the player was when the game was killed, and to which they can still come back; null if there is none.</summary>
    public OngoingMatch? ongoingMatch => Frame.RealTime < lastMatch?.end ? lastMatch : null;

    /// <summary>Opens a line through the network.</summary>
    public static IMatchLine OpenThroughNetwork() => new TcpConnector(() => UsersManager.context.dialler, GameClock.source);

    /// <summary>Says that the player doesn't want to come back into their match, so that nobody has to wait for them.</summary>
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
            lastMatch = null; // they have come back into it, or play another one
            pause = ShortestPause; // the tries of a match count for nothing here
            return;
        }
        server.Update(battleTick: null);
        if (Frame.RealTime >= nextTry && !OfflineManager.IsOfflineMode()) Open();
    }

    protected override void OnDestroy() => server.Disconnect();

    /// <summary>
    /// Asks for the way to the match server, and opens a line there. The server can have moved, and forgets with its end whom it has let in, so
    /// this asks anew each time.
    /// </summary>
    private void Open()
    {
        nextTry = Frame.RealTime + LongestAnswer;
        line.isLogged = DatabaseManager.GetFilteredFirst<SettingsBoard>() is { logTcp: true };
        var before = waysFound;
        NetworkManager.FindLine(answer =>
        {
            if (waysFound != before) return; // another question was faster
            nextTry = null;
            var found = MatchAddress.Of(answer.data);
            if (found != null) waysFound++;
            if (found != null && server.match == null) server.Connect(found);
            else if (!server.isWelcome) TryLater();
        });
    }

    /// <summary>
    /// Where the line dies without a word, so have all connections to the server, or it isn't there any more. At the player's own place no network is
    /// between them, and whoever is silent there is only busy.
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

    /// <param name="end">The time by <see cref="Frame.RealTime"/> until which the player can come back.</param>
    public sealed record OngoingMatch(Matching.Result match, MatchAddress address, double end)
    {
        public float secondsLeft => (float)double.Max(0, end - Frame.RealTime);
    }
}
